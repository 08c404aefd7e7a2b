using Avalonia.Controls;
using LegacyQivwq;
using proto;

namespace Mochuan.Client.Ui.Dialogs;

/// <summary>Takes a new nickname and pays for it with a rename card.</summary>
public sealed class ChangeNameAlert : FGUIWindowBaseView
{
    const int WidestName = 10, RenameCard = 1, NameTaken = -1406;

    TextBox input = null!;
    TextBlock count = null!, tipserr = null!, tipsSuc = null!;
    Button ok = null!;

    public override bool allowDuplicate => false;

    protected override string TemplateAddress => "ui://AlertIosMode/ChangeName";

    public static void Show() => AppUIManager.Inst.OpenFGUIByWindow(new ChangeNameAlert());

    public static void Hide() => WindowManger.Inst.Find<ChangeNameAlert>()?.Close();

    protected override void Bind(Template root)
    {
        input = root.Child<TextBox>("inputText");
        count = root.Child<TextBlock>("count");
        tipserr = root.Child<TextBlock>("tipserr");
        tipsSuc = root.Child<TextBlock>("tipsSuc");
        ok = root.Child<Button>("okBtn");
        ok.IsEnabled = false;
        input.TextChanged += (_, _) => Check(input.Text ?? "");
        input.OnEnter(Rename);
        root.OnClick("okBtn", Rename);
        root.OnClick("cancelBtn", Close);
        this.Listen<byte[]>(MsgTypeID.MTID_SC_MOBILE_USE_ITEM, OnLateReply);
    }

    /// <summary>A Chinese character is as wide as two letters.</summary>
    static int Width(string name) => name.Sum(letter => letter is >= '\u4e00' and <= '\u9fa5' ? 2 : 1);

    async void Check(string name)
    {
        count.Text = $"{Width(name)}/{WidestName}";
        ok.IsEnabled = false;
        ShowVerdict(null, isFree: false);
        var fault = await NameRules.FindFault(name).For(this);
        // An answer about an older text says nothing about this one.
        if (name != (input.Text ?? ""))
            return;
        ok.IsEnabled = fault == null;
        ShowVerdict(fault, isFree: fault == null);
    }

    void ShowVerdict(string? fault, bool isFree)
    {
        tipserr.Text = fault;
        tipserr.IsVisible = fault != null;
        tipsSuc.IsVisible = isFree;
        input.Classes.Set("wrong", fault != null);
    }

    async void Rename()
    {
        if (!ok.IsEnabled)
            return;
        // An edit on the way would free the button, and a second card could be spent.
        ok.IsEnabled = false;
        input.IsReadOnly = true;
        var request = new MobileUseItemRequest
        {
            uid = UserInfoData.Inst.Self.uid,
            item_id = RenameCard,
            item_num = 1,
            new_nickname = input.Text,
        };
        var result = await LegacyTCPService.Inst.Ask<MobileUseItemRequest, UseItemResponse>(
            UserSession.Current, MsgTypeID.MTID_CS_MOBILE_USE_ITEM, MsgTypeID.MTID_SC_MOBILE_USE_ITEM, request);
        if (result is not null)
            OnReply(result);
        else
            // The card may still be spent, so the form stays locked until the reply comes.
            Tips.ShowWhite(StrUtil.GetStr("系统忙，请稍后再试"));
    }

    void OnLateReply(byte[] body)
    {
        if (input.IsReadOnly && NetMessage.DecodeProto<UseItemResponse>(body) is { } result)
            OnReply(result);
    }

    void OnReply(UseItemResponse result)
    {
        if (result.error_code == 0)
        {
            Close();
            Msgs.Inst.Fire(eEventType.Change_Name);
            return;
        }
        Tips.ShowWhite(result.error_code == NameTaken ? StrUtil.GetStr("用户名已存在") : StrUtil.GetStr("系统忙，请稍后再试"));
        ok.IsEnabled = true;
        input.IsReadOnly = false;
    }
}
