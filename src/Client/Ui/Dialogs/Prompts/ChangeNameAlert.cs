namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Takes a new nickname and pays for it with a rename card.</summary>
public sealed partial class ChangeNameAlert : FGUIWindowBaseView
{
    readonly RenameCard card = RenameCard.Inst;
    TextBox input = null!;
    TextBlock count = null!, tipserr = null!, tipsSuc = null!;
    Button ok = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://AlertIosMode/ChangeName";

    public static void Show() => AppUIManager.Inst.OpenFGUIByWindow(new ChangeNameAlert());

    protected override void Bind(Template root)
    {
        input = root.Child<TextBox>("inputText");
        count = root.Child<TextBlock>("count");
        tipserr = root.Child<TextBlock>("tipserr");
        tipsSuc = root.Child<TextBlock>("tipsSuc");
        ok = root.Child<Button>("okBtn");
        ok.IsEnabled = false;
        input.TextChanged += (_, _) => Check(Name);
        input.OnEnter(Rename);
        root.OnClick("okBtn", Rename);
        root.OnClick("cancelBtn", Close);
        card.Ended += OnEnded;
        if (card.PendingName is not { } pending)
            return;
        Lock();
        input.Text = pending;
    }

    protected override void OnDestroyed() => card.Ended -= OnEnded;

    string Name => input.Text?.Trim() ?? "";

    async void Check(string name)
    {
        count.Text = $"{ProfileTerms.WidthOf(name)}/{ProfileTerms.WidestName}";
        ok.IsEnabled = false;
        ShowVerdict(null, isFree: false);
        // For the service one's own name is free, but it is not worth a card.
        var fault = name == UserInfoData.Inst.Self.nickName ? StrUtil.GetStr("您现在就叫这个名字") : await NameRules.FindFault(name).For(this);
        // An answer about an older text says nothing about this one.
        if (name != Name)
            return;
        ok.IsEnabled = (fault is null || fault == NameRules.Unchecked) && !input.IsReadOnly;
        ShowVerdict(fault, isFree: fault is null);
    }

    void ShowVerdict(string? fault, bool isFree)
    {
        tipserr.Text = fault;
        tipserr.IsVisible = fault is not null;
        tipsSuc.IsVisible = isFree;
        input.Classes.Set("wrong", fault is not null);
    }

    void Rename()
    {
        if (!ok.IsEnabled)
            return;
        Lock();
        card.RequestChangeName(Name);
    }

    void Lock() => (ok.IsEnabled, input.IsReadOnly) = (false, true);

    void OnEnded(bool isChanged)
    {
        if (isChanged)
            Close();
        else
            (ok.IsEnabled, input.IsReadOnly) = (true, false);
    }
}
