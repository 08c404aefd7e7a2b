/*
 * Fills a sheet from the recorder's game; names that fail the check leave it open, while good ones
 * close it and the recorder before the controller saves.
 */
namespace Mochuan.Client.Features.Records;

/// <summary>Asks for the names and the result of the finished record, and sends it off.</summary>
public sealed class RecordSaveView(RecordChessPanel panel) : SheetView
{
    /// <summary>
    /// Indexed by the page of the result choice, so the order has to match the sheet: page 0, the
    /// preset, is black.
    /// </summary>
    static readonly StoneColor[] Winners = [StoneColor.SC_BLACK, StoneColor.SC_WHITE, StoneColor.SC_NONE];

    RecordDetailsForm form = null!;
    Choice result = null!;

    protected override string TemplateAddress => "ui://RecordChess/Save";

    protected override void BindSheet(Template root)
    {
        form = new RecordDetailsForm(root, SaveHandler) { Details = RecordDetails.Of(RecordChessController.Inst.Game) };
        result = new Choice(root.Child<UniformGrid>("Result"), () => { }) { Page = 0 };
        root.OnClick("saveBtn", SaveHandler);
    }

    void SaveHandler()
    {
        if (!form.Check())
            return;
        var (details, winner) = (form.Details, Winners[result.Page]);
        Close();
        panel.Close();
        RecordChessController.Inst.SaveChess(details, winner);
    }
}
