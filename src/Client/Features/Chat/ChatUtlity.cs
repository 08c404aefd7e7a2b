namespace Mochuan.Client.Features.Chat;

/// <summary>Names and badges as tagged text, for chat and commentary.</summary>
public static class ChatUtlity
{
    /// <summary>The badges of a certified player and of a member; empty for everybody else.</summary>
    public static string GetUserTitleIcon(int member_type, int occupation) =>
        GetUserTitleIcon(new ChatPlayerInfo { member_type = member_type, occupation = occupation });

    /// <summary>Badges that the server has chosen take the place of the certification's.</summary>
    public static string GetUserTitleIcon(ChatPlayerInfo player)
    {
        var badges = player.HeadTags.Select(tag => "ui://CommonRes/" + tag)
            .DefaultIfEmpty(UserInfoHelp.GetAttestationSprite(player.occupation, player.grade, player.isAI, player.gender, player.isYe6))
            .Append(MemberBadge(player.member_type))
            .Distinct()
            .Where(Picture.IsBuiltIn);
        return string.Concat(badges.Select(badge => $"[img]{badge}[/img] "));
    }

    /// <summary>A name in the colour of its membership.</summary>
    public static string GetNameJieShuo(int member_type, string name) =>
        $"[color={(MemberBadge(member_type).Length > 0 ? "brass" : "ink-4")}]{RichText.Escape(name)}[/color]";

    static string MemberBadge(int type) => (VipType)type is VipType.GoldCardVip or VipType.PlatinumCardVip ? UserInfoHelp.GetVipIcon((VipType)type) : "";
}
