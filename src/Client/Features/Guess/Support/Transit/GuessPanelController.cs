using proto;
using user_info_panel_svr;
using static LegacyQivwq.MsgTypeID;

namespace Mochuan.Client.Features.Guess;

/// <summary>Support over the transit link: keeps what the server says of each stage, and takes its pushes.</summary>
/// <remarks>A reply goes into the stage that it was asked for. Once another game has begun, nobody reads that any more.</remarks>
public sealed class GuessPanelController : SessionSingleton<GuessPanelController>
{
    const int ComputerClient = 1, FeeParameter = 43, MatchLimitParameter = 54;

    /// <summary>The limits of stakes on certain players.</summary>
    public List<SpecialSupportCfg> specialSupportCfgs { get; private set; } = [];

    static GuessData Data => GuessData.Inst;

    /// <summary>Asks for the transit server's fees, and for the limits on certain players.</summary>
    public async void RequestTerms()
    {
        BetCommands.GetServerMoney();
        if (await UserInfoPanelSvrCommand.RequestFetchSpecialSupportCfg(this) is { Reply: { } reply })
            specialSupportCfgs = reply.special_support_cfgs;
    }

    public async void UpdateBetSummary2(int stage, bool withAllSupporters = false)
    {
        var info = Data.infos[stage];
        if (await BetCommands.requestBetSummary2(this, stage) is not { Reply: { bet_summary: [var summary, ..] } reply })
            return;
        var (white, black) = (summary.whiteFans, summary.blackFans);
        if (withAllSupporters && await BetCommands.requestBetStageDetail(this, stage) is { Reply: { } detail })
            (white, black) = (detail.whiteFans, detail.blackFans);
        Take(info.White, summary.white_total, summary.whitecount, summary.white_odd, white);
        Take(info.Black, summary.black_total, summary.blackcount, summary.black_odd, black);
        info.Backed = reply.amount is not > 0 ? StoneColor.SC_NONE : reply.bet_black == true ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
        info.IsKnown = true;
        Data.TellOf(info);

        void Take(SupportSide side, long money, int people, double odds, List<FansInfo> fans)
        {
            (side.Money, side.People, side.Multiple, side.RemainingNum) = (money, people, StakeSums.ChangeTwo(odds), reply.remainder_times ?? 0);
            side.Supporters = fans.ConvertAll(fan =>
                new GuessSupporter(fan.nickname, fan.betMoney, fan.client_type == ComputerClient, fan.uid == UserInfoData.Inst.Self.uid));
        }
    }

    public async void UpdateBetRatio(int stage)
    {
        var info = Data.infos[stage];
        if (await BetCommands.requestBetRatio(this, stage) is not { Reply: { } ratio })
            return;
        (info.White.Money, info.Black.Money, info.Backed) = (ratio.white_total ?? 0, ratio.black_total ?? 0, (StoneColor)(ratio.support_side ?? 0));
        Data.TellOf(info);
    }

    public async void SendGuess(int stage, StoneColor side, StakeDraft stake)
    {
        var isOneRange = Data.IsOneRange;
        var answer = await BetCommands.MakeBet(this, Data.Player(side).id, stage, stake).Quietly();
        if (answer.Code is not { } code)
            SupportTexts.TellUnanswered();
        else if (code != 0)
            NewAlert.ShowAlert(SupportTexts.GetErrorCodeStr(code, isOneRange), AlertType.Ok);
        else
            UserInfoData.Inst.UpdateSelfInfo();
        if (Data.IsLeagcySupport)
            UpdateBetSummary2(stage);
    }

    protected override void OnCreated()
    {
        this.Listen<byte[]>(MTID_SC_CLIENT_CONFIG_PARA_NOTIFICATION, body =>
        {
            foreach (var parameter in NetMessage.DecodeProto<ClientConfigParaNotification>(body)?.configpara_array ?? [])
                if (parameter.para_type == FeeParameter)
                    Data.ServerMoneys = parameter.para_betfee_array;
                else if (parameter.para_type == MatchLimitParameter)
                    Data.MatchBetConstraint = parameter.matchConstraint;
        });
        this.Listen<byte[]>(MTID_SC_BET_RESULT, body =>
        {
            if (NetMessage.DecodeProto<MyBetResultResponse>(body) is { error_code: 0 or null } result)
                GuessAwardController.GuessAwardOldResult(result);
        });
    }
}
