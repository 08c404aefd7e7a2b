namespace Mochuan.Client.Features.Ai;

/// <summary>Who has passed how many levels, and how that ranks: on the result page and on the share cards.</summary>
static class AiPassScore
{
    public static void Show(Template score, int? levels, string? group, int? rank, int? beaten)
    {
        var self = UserInfoData.Inst.Self;
        score.Child<Picture>("head").Address = LoginCommonHelp.GetAvatarUrl(self);
        score.Say("nickname", self.nickName);
        score.Say("chuangguan", $"{levels ?? 0}");
        score.Say("ranktitle", StrUtil.GetStr(group ?? ""));
        score.Say("rank", $"{rank ?? 0}");
        score.Say("surpass", $"{beaten ?? 0}%");
    }
}
