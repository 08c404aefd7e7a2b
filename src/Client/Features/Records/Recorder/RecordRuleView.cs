/*
 * Shows the names, handicap and rule of the recorder's current game, and hands the answers to the
 * controller before the panel starts. BindSheet has to run before SaveRule, which reads the form
 * and choices it creates.
 */
namespace Mochuan.Client.Features.Records;

/// <summary>Asks for the players and the rules of a new record. Without an answer the recorder closes too.</summary>
public sealed class RecordRuleView(RecordChessPanel panel) : SheetView
{
    RecordDetailsForm form = null!;
    Choice handicap = null!, rule = null!;

    protected override string TemplateAddress => "ui://RecordChess/StartRule";

    public override void Back()
    {
        Close();
        panel.Close();
    }

    protected override void BindSheet(Template root)
    {
        var game = RecordChessController.Inst.Game;
        form = new RecordDetailsForm(root, SaveRule) { Details = RecordDetails.Of(game) };
        handicap = new Choice(root.Child<UniformGrid>("pieceCombox"), () => { }) { Page = game.rule.handicap };
        // Page 0 stands for the Chinese rule, which SaveRule passes on as chineseRule; a game
        // under any rule but JAPAN opens on it.
        rule = new Choice(root.Child<UniformGrid>("ruleCombox"), () => { }) { Page = game.rule.chessRule == ChessRule.JAPAN ? 1 : 0 };
        root.OnClick("start", SaveRule);
    }

    void SaveRule()
    {
        if (!form.Check(mayBeEmpty: true))
            return;
        RecordChessController.Inst.SaveRule(form.Details, handicap.Page, chineseRule: rule.Page == 0);
        Close();
        panel.StartByRoom();
    }
}
