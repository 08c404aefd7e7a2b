using Avalonia.Controls;

namespace Mochuan.Client.Features.Ai;

/// <summary>Who has passed how many levels, and how that ranks: on the result page and on the share cards.</summary>
static class AiPassScore
{
    public static void Show(Template score, int? levels, string? group, int? rank, int? beaten)
    {
        var self = UserInfoData.Inst.Self;
        score.Child<Picture>("head").Address = LoginCommonHelp.GetAvatarUrl(self);
        score.Child<TextBlock>("nickname").Text = self.nickName;
        score.Child<TextBlock>("chuangguan").Text = $"{levels ?? 0}";
        score.Child<TextBlock>("ranktitle").Text = StrUtil.GetStr(group ?? "");
        score.Child<TextBlock>("rank").Text = $"{rank ?? 0}";
        score.Child<TextBlock>("surpass").Text = $"{beaten ?? 0}%";
    }
}
