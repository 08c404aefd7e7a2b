namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Chooses the grade, or the fly-cutter title, that a change card brings.</summary>
public sealed class ChangeGradePanel(ChangeGradeInfo info, Action<ChangeGradeInfo, int> callback) : FGUIWindowBaseView
{
    /// <summary>A change card leads from 18 kyu to 3 dan, or to the first seven titles.</summary>
    const int HighestGrade = 20, LowestTitle = 1, HighestTitle = 7;

    public override bool allowDuplicate => false;

    protected override object _componentInfo => info;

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
        slider.Value = slider.Minimum = isFlyCutter ? LowestTitle : 0;
        slider.Maximum = isFlyCutter ? HighestTitle : HighestGrade;
        var own = isFlyCutter ? UserInfoData.Inst.Self.userFlyCutterInfo.grade : UserInfoData.Inst.Self.dan;
        // The slider starts at the lowest grade, which must not be bought by a stray Enter.
        var ok = root.Child<Button>("okBtn");
        ok.IsEnabled = false;
        slider.ValueChanged += (_, _) => Choose();
        slider.AddHandler(InputElement.PointerReleasedEvent, (_, _) => Choose(), handledEventsToo: true);
        slider.AddHandler(InputElement.KeyDownEvent, (_, key) =>
        {
            if (key.Key is Key.Left or Key.Down or Key.Home)
                Choose();
        }, handledEventsToo: true);
        root.OnClick("cancelBtn", Close);
        root.OnClick("okBtn", () => callback(info, (int)slider.Value));

        void Choose()
        {
            text.Text = isFlyCutter ? UIHelper.GetFlyCutGradeString((int)slider.Value) : UIHelper.GetGradeString((int)slider.Value);
            ok.IsEnabled = (int)slider.Value != own;
        }
    }
}
