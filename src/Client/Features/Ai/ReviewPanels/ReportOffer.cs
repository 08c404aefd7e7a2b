using Mochuan.Client.Features.Shop;
using pos_judge_svr;
using static pos_judge_svr.OrlenReportStatus;

namespace Mochuan.Client.Features.Ai;

/// <summary>The report: ordered, made in the server's queue, and then fetched from the web.</summary>
/// <param name="offers">The card "ui://Review/Offers".</param>
/// <param name="show">Takes the text of the report.</param>
public sealed class ReportOffer(long qipuId, Template offers, Action<string> show) : Component
{
    const int MostMinutes = 60;

    /// <summary>The report was on its way when the page last looked.</summary>
    bool wasUnderWay;

    /// <summary>Says that the report is on its way, and goes when it comes.</summary>
    NewAlert? notice;

    public bool IsFinished => orlenReportStatus == JRS_FINISH;

    static ReportOrders Orders => ReportOrders.Inst;

    static OrlenData Data => OrlenData.Inst;

    OrlenReportStatus orlenReportStatus => Orders[qipuId].Status;

    int orlenWaittime => Orders[qipuId].Minutes;

    string orlenWaittimeStr => orlenWaittime > MostMinutes ? StrUtil.GetStr("预计60分钟↑") : StrUtil.GetStr("预计{0}分钟", orlenWaittime);

    string ReportText => orlenReportStatus switch
    {
        JRS_QUEUING or JRS_REPLAYING => StringHelper.Dotted(
            orlenReportStatus == JRS_QUEUING ? StrUtil.GetStr("排队中") : StrUtil.GetStr("分析中"), orlenWaittime > 0 ? orlenWaittimeStr : ""),
        JRS_FINISH => StrUtil.GetStr("查看"),
        _ => StrUtil.GetStr("{0}积分", Data.orlenreportscore),
    };

    protected override void OnCreated()
    {
        offers.OnClick("RZFPNUpper", ClickreportButton);
        Data.WhenChanged(this, ShowLabel);
        Orders.Watch(this, OnProgress);
        Orders.Ask(qipuId);
    }

    void ShowLabel() => offers.Say("RZFPNUpperDesc", ReportText);

    /// <summary>A report that the user has waited for opens by itself.</summary>
    void OnProgress()
    {
        ShowLabel();
        var isReady = wasUnderWay && orlenReportStatus == JRS_FINISH;
        wasUnderWay = Orders[qipuId].IsUnderWay;
        if (!isReady)
            return;
        notice?.Close();
        OpenReport();
    }

    void ClickreportButton()
    {
        if (orlenReportStatus == JRS_NOT_FIND)
            RequestOrlenReport();
        else if (orlenReportStatus == JRS_FINISH)
            OpenReport();
        else
            notice = NewAlert.ShowAlert(orlenReportStatus switch
            {
                JRS_QUEUING => orlenWaittime < 1 ? StrUtil.GetStr("正在排队中") : StrUtil.GetStr("正在排队中,{0}", orlenWaittimeStr),
                JRS_REPLAYING => orlenWaittime < 1 ? StrUtil.GetStr("正在分析中") : StrUtil.GetStr("正在分析中,{0}", orlenWaittimeStr),
                _ => StrUtil.GetStr("状态码错误:{0}", orlenReportStatus),
            }, AlertType.Ok);
    }

    async void RequestOrlenReport()
    {
        var wait = AiPrompts.ShowWait(this);
        var answer = await KatagoCommand.RequestOrlenReport(this, qipuId).Quietly();
        wait.Close();
        var why = answer.Refusal?.result_str;
        if (answer.Reply is { } reply && KatagoCommand.IsAbout(qipuId, reply.chessid))
            OnReportOrdered(reply);
        else if (answer.Refusal is null)
        {
            Tips.TellNoAnswer();
            // The order may have arrived all the same.
            Orders.Ask(qipuId);
        }
        else if (string.IsNullOrEmpty(why))
            NewAlert.ShowAlert(StrUtil.GetStr("申请失败:{0}", answer.Code), AlertType.Ok);
        else if (answer.Code == (int)POS_ERR_CODE.NEC_ORLEN_REPORT_COUNT_LIMIT)
            NewAlert.OfferMembership(why, () => ShopHelp.OpenVip(ShopHelp.UsualTab, VipOpenFrom.Orlen));
        else if (answer.Code == (int)POS_ERR_CODE.NEC_ORLEN_SCORE_NOT_ENOUGH)
            AiPrompts.OfferPoints(areTooFew: true);
        else
            NewAlert.ShowAlert(why, AlertType.Ok);
    }

    void OnReportOrdered(OrlenReportResponse reply)
    {
        Orders.Set(qipuId, reply.status, reply.waiting_time_m);
        if (orlenReportStatus == JRS_FINISH)
            OpenReport();
        else
            notice = NewAlert.ShowAlert(reply.result_str, AlertType.Ok);
    }

    async void OpenReport()
    {
        var uid = UserInfoData.Inst.Self.uid;
        var token = ServiceSettings.Inst.Signature(uid, qipuId);
        var address = string.Format(CultureInfo.InvariantCulture, GameUrlConfigManager.Inst.HttpOrlenReportResult, qipuId, token, uid);
        if (await HttpRequest.Ask(this, HttpRequest.RequestType.PostJson, address).Aloud() is { Reply: { } text })
            show(text);
    }
}
