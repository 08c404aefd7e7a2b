using Avalonia.Controls;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Chooses the grade, or the fly-cutter title, that a change card brings.</summary>
public sealed class ChangeGradePanel(bool isFlyCutter, Action<int> chosen) : FGUIWindowBaseView
{
    /// <summary>A change card leads from 18 kyu to 3 dan, or to the first seven titles.</summary>
    const int HighestGrade = 20, LowestTitle = 1, HighestTitle = 7;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://AlertIosMode/ChangeGradeAlert";

    protected override void Bind(Template root)
    {
        var slider = root.Child<Slider>("list");
        var text = root.Child<TextBlock>("inputText");
        slider.Minimum = isFlyCutter ? LowestTitle : 0;
        slider.Maximum = isFlyCutter ? HighestTitle : HighestGrade;
        slider.ValueChanged += (_, _) => ShowChoice();
        ShowChoice();
        root.OnClick("cancelBtn", Close);
        root.OnClick("okBtn", () =>
        {
            Close();
            chosen((int)slider.Value);
        });

        void ShowChoice() => text.Text = isFlyCutter ? UIHelper.GetFlyCutGradeString((int)slider.Value) : UIHelper.GetGradeString((int)slider.Value);
    }
}
