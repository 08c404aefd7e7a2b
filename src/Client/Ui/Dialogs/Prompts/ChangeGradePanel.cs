using Avalonia.Controls;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Chooses the grade, or the fly-cutter title, that a change card brings.</summary>
public sealed class ChangeGradePanel(ChangeGradeInfo info, Action<ChangeGradeInfo, int> callback) : FGUIWindowBaseView
{
    /// <summary>A change card leads from 18 kyu to 3 dan, or to the first seven titles.</summary>
    const int HighestGrade = 20, LowestTitle = 1, HighestTitle = 7;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://AlertIosMode/ChangeGradeAlert";

    /// <summary>The panel stays open after the choice: its owner hides it when the change is made.</summary>
    public static void Show(ChangeGradeInfo changeGradeInfo, Action<ChangeGradeInfo, int> callback) =>
        AppUIManager.Inst.OpenFGUIByWindow(new ChangeGradePanel(changeGradeInfo, callback));

    public static void Hide() => WindowManger.Inst.Find<ChangeGradePanel>()?.Close();

    protected override void Bind(Template root)
    {
        var isFlyCutter = info.type != ProductDetailsOpenType.ChessGo;
        var slider = root.Child<Slider>("list");
        var text = root.Child<TextBlock>("inputText");
        slider.Minimum = isFlyCutter ? LowestTitle : 0;
        slider.Maximum = isFlyCutter ? HighestTitle : HighestGrade;
        slider.ValueChanged += (_, _) => ShowChoice();
        ShowChoice();
        root.OnClick("cancelBtn", Close);
        root.OnClick("okBtn", () => callback(info, (int)slider.Value));

        void ShowChoice() => text.Text = isFlyCutter ? UIHelper.GetFlyCutGradeString((int)slider.Value) : UIHelper.GetGradeString((int)slider.Value);
    }
}
