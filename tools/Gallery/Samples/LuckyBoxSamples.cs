using Mochuan.Client.App;
using Mochuan.Client.Features.Live;
using Mochuan.Online;
using static Mochuan.Gallery.Windows;

namespace Mochuan.Gallery;

/// <summary>A round of lucky boxes and its draw.</summary>
static class LuckyBoxSamples
{
    static readonly string[] Names = ["石上清泉", "半山灯火", "松下童子", "听雨僧庐", "江上数峰", "小楼一夜"];

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["lucky-box"] = () => ShowRound(Names, secondsLeft: 18),
        ["lucky-box-empty"] = () => ShowRound([], secondsLeft: 400),
        ["lucky-box-prompt"] = () => Open(new ChoosePrizeOpenView(30)),
        ["lucky-box-notice"] = () => Open(new LotterySupportSmallAward()),
        ["lucky-box-winners"] = () => Open(new ChosenPrizeRankView(
            [.. Names.Select((name, place) => new lucky_box_svr.LuckyBoxBigAward { uid = UserInfoData.Inst.Self.uid + place - 1, nickname = name, award_money = 96_000 >> place })],
            new() { award_list = { new() { award_desc = Prize("天选大奖", 48_000) }, new() { award_desc = Prize("福袋", 3200) } } })),
    };

    static string Prize(string name, int coins) => StrUtil.GetStr("{0}：{1}", StrUtil.GetStr(name), StrUtil.GetStr("{0}墨币", StringHelper.FormatMoneyWithComma(coins)));

    static void ShowRound(string[] users, int secondsLeft)
    {
        var model = LotterySupportController.Inst.Model;
        UserInfoData.Inst.Self.userName = "听松";
        model.SetInfo(
            new() { left_box_num = users.Length * 2, used_box_num = users.Length, used_box_num_order = 7 },
            new()
            {
                round_time_s = UtilityTools.GetUtcTimeStamp() + secondsLeft,
                countdown_time_s = 30,
                total_money = users.Length * 40_000,
                max_big_award_percent = 40,
                max_used_box_num = 200,
            });
        model.SetCurrentSupportRankInfo([.. users.Select((name, place) => new lucky_box_svr.LuckyBoxRankItem { uid = place + 1, nickname = name, box_num = 200 >> place })]);
        Open(new LotterySupportBigAwardView());
    }
}
