/*
 * Takes coins, shares and a greeting, checks them against RedpacketData and sends the packet by
 * the route that isNewFrame picks. The form opens with the limits already held, asks for current
 * ones once started, and redraws the ranges whenever the amount changes, since the shares allowed
 * depend on it.
 */
using proto;
using proto.pc_redpacket_adaptor;

namespace Mochuan.Client.Features.Chat;

/// <summary>The form that puts coins into a red packet. A refused packet leaves it open.</summary>
/// <param name="isNewFrame">The watched game runs on a game-room server, whose packets are large.</param>
public sealed class SendRedPacketView(int room, bool isNewFrame) : SheetView
{
    const long NewFrameCoins = 1_000_000;
    const int NewFrameShares = 10;

    TextBox amount = null!, count = null!, greeting = null!;

    protected override string TemplateAddress => "ui://RedPacket/SendRedPacket";

    static RedpacketData Limits => RedpacketData.Inst;

    /// <summary>
    /// The higher floor wins: with a minMoney of 100, a game-room packet needs 1,000,000 coins and
    /// any other 100. The 1 keeps an amount of 0 out of range even if minMoney is 0.
    /// </summary>
    long FewestCoins => Math.Max(Limits.minMoney, isNewFrame ? NewFrameCoins : 1);

    int FewestShares => Math.Max(Limits.minNum, isNewFrame ? NewFrameShares : 1);

    protected override void BindSheet(Template root)
    {
        // The first field gets the focus, not the button.
        Layer.AnswersToEnter = true;
        (amount, count, greeting) = (root.Child<TextBox>("amount"), root.Child<TextBox>("count"), root.Child<TextBox>("greeting"));
        _ = new Choice(root.Child<UniformGrid>("split"), place => Limits.IsEven = place == 1) { Page = Limits.IsEven ? 1 : 0 };
        UserInfoData.Inst.Watch(this, () => root.Child<IconText>("balance").Text = StringHelper.FormatMoneyWithComma(UserInfoData.Inst.Self.qivMoney));
        root.OnClick("SendBtn", Send);
        amount.PropertyChanged += (_, change) =>
        {
            if (change.Property == TextBox.TextProperty)
                ShowLimits();
        };
        ShowLimits();
    }

    protected override async void OnStarted()
    {
        if (await RedPacketCommand.AskLimits(this) is not { Reply: { } limits })
            return;
        Limits.SetLimits(limits);
        ShowLimits();
    }

    /// <summary>
    /// Thousands separators are accepted, so "1,000" gives 1000. Empty, fractional or overflowing
    /// text gives 0, which the checks in Send refuse.
    /// </summary>
    static long Number(TextBox box) =>
        long.TryParse(box.Text, NumberStyles.Integer | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number) ? number : 0;

    static string Range(long from, long to) => $"{StringHelper.FormatMoneyWithComma(from)} – {StringHelper.FormatMoneyWithComma(to)}";

    void ShowLimits()
    {
        // Must come before the ranges are drawn, as it sets the minNum and maxNum that they and
        // Send read. An amount below the floor, or an empty field, is looked up as the floor.
        Limits.setMinMaxNum(Math.Max(Number(amount), FewestCoins));
        Root.Say("amountRange", Range(FewestCoins, Limits.maxMoney));
        Root.Say("countRange", Range(FewestShares, Limits.maxNum));
    }

    /// <summary>The outcome is told even to a user who has left the form meanwhile.</summary>
    async void Send()
    {
        // The count stays a long until it has passed the check against maxNum, an int, so the
        // casts below cannot overflow.
        var (coins, shares) = (Number(amount), Number(count));
        List<TextBox> wrong = [];
        if (coins < FewestCoins || coins > Limits.maxMoney)
            wrong.Add(amount);
        if (shares < FewestShares || shares > Limits.maxNum)
            wrong.Add(count);
        if (wrong.Count > 0)
        {
            wrong.ForEach(FormFields.MarkWrong);
            Root.Say("problem", StrUtil.GetStr("金额或个数超出范围"));
            return;
        }

        var words = string.IsNullOrWhiteSpace(greeting.Text) ? PostedRedPacket.UsualGreeting : greeting.Text.Trim();
        var ring = Ring.Show(ChannelMgr.OutOfTimeInAll, canBeLeft: false);
        // The session owns the question, not this form, which may be gone before the answer comes.
        var result = isNewFrame
            ? (await RedPacketCommand.SendToWatchedRoom(UserSession.Current, coins, (int)shares, words).Quietly()).Code
            : (await RedPacketCommand.Send(UserSession.Current, room, coins, (int)shares, words).Quietly()).Code;
        ring.End();
        UserInfoData.Inst.UpdateSelfInfo();
        if (result == 0)
            Close();
        else if (IsGone)
            Tips.Show(Refusal(result));
        else
            Root.Say("problem", Refusal(result));
    }

    /// <summary>
    /// Serves both routes, so lack of money is matched in two enums. Null means that no code came
    /// back; an unlisted code is shown by its number.
    /// </summary>
    static string Refusal(int? result) => result switch
    {
        null => Tips.NoAnswer,
        (int)RedPacketErrorCode.RP_MONEYLACK or (int)EnErrCode.EEC_MONEY_NOT_ENOUGH => StrUtil.GetStr("墨币不足"),
        (int)RedPacketErrorCode.RP_RANGE_ERROR => StrUtil.GetStr("金额或个数超出范围"),
        (int)RedPacketErrorCode.RP_TITLE_ERROR => StrUtil.GetStr("祝福语不可用，请换一句"),
        _ => StrUtil.GetStr("红包发送失败，错误码：{0}", result),
    };
}
