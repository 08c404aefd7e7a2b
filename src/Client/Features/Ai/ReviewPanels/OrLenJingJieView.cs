using LegacyQivwq;
using proto;

namespace Mochuan.Client.Features.Ai;

/// <summary>Offers the detailed review of a record, and joins the pages in which it arrives.</summary>
public sealed class OrLenJingJieView(RecordReview review, Template offers, int JingjieType) : Component
{
    const int BeingAnalysed = 1, Bought = 3;
    const int Price = 1, WholeReview = 64, TooFewPoints = -19;
    const int TipSeconds = 3, SecondsToWait = 90, SecondsBetweenRequests = 6;
    readonly StringBuilder m_strJsonData = new();

    /// <summary>Both run while the review is on its way: pages that got lost come again.</summary>
    DelayedCall? timeOut, repetition;

    protected override void OnCreated()
    {
        offers.OnClick("RZJJBtn", RequestJingjieData);
        this.Listen<byte[]>(MsgTypeID.MTID_SC_ESSENCE_DATA, body => RspRequestJingjieData(NetMessage.DecodeProto<EssenceDataResp>(body)));
        OrlenData.Inst.ReqOrLenScore();
        ShowLabel();
        if (JingjieType == Bought)
            RequestJingjieData();
        else if (JingjieType != BeingAnalysed)
            RunOnceJingJieScoreTip();
    }

    void ShowLabel() => offers.Say("RZJJBtnDesc",
        JingjieType == BeingAnalysed || timeOut is not null ? StrUtil.GetStr("分析中")
        : JingjieType == Bought ? StrUtil.GetStr("查看")
        : StrUtil.GetStr("{0}积分", Price));

    void RunOnceJingJieScoreTip()
    {
        if (!World.Preferences.Once("RunOnceJingJieScoreTip"))
            return;
        var tip = offers.Child<Label>("ClickThisTip");
        tip.IsVisible = true;
        offers.Child<Button>("RZJJBtn").Classes.Add("ready");
        World.Root.Delay(TipSeconds, () =>
        {
            tip.IsVisible = false;
            offers.Child<Button>("RZJJBtn").Classes.Remove("ready");
        });
    }

    void RequestJingjieData()
    {
        if (JingjieType == BeingAnalysed || timeOut is not null)
            return;
        m_strJsonData.Clear();
        timeOut = Delay(SecondsToWait, () =>
        {
            StopWaiting();
            Tips.TellNoAnswer();
        });
        ShowLabel();
        repetition = Repeat(0, SecondsBetweenRequests, () => LegacyTCPService.Inst.Request(
            MsgTypeID.MTID_CS_ESSENCE_DATA, new EssenceDataReq { uid = UserInfoData.Inst.Self.uid, qipu = review.Id, type = WholeReview }));
    }

    void RspRequestJingjieData(EssenceDataResp? page)
    {
        // A refusal may name no record.
        if (timeOut is null || page is null || page.qipu != review.Id && (page.qipu != 0 || page.errcode is 0 or null))
            return;
        if (page.curr == 0)
            m_strJsonData.Clear();
        m_strJsonData.Append(page.essencedata);
        if (page.errcode is 0 or null && page.curr < page.total - 1)
            return;
        StopWaiting();
        if (page.errcode == TooFewPoints)
            AiPrompts.GoOrLenTask(0);
        else if (page.errcode is 0 or null && RoundWrapper.PaserJson(m_strJsonData.ToString()) is { } rounds)
        {
            review.OrlenWinrateModel.SetOrlenJingjie(review.Record.setPiece, rounds);
            review.Switch(ReviewMode.Jingjie);
            OrlenData.Inst.ReqOrLenScore();
        }
        else
            Tips.Show(StrUtil.GetStr("获取数据失败"));
    }

    void StopWaiting()
    {
        timeOut?.Stop();
        repetition?.Stop();
        timeOut = null;
        ShowLabel();
    }
}
