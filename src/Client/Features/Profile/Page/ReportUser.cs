namespace Mochuan.Client.Features.Profile;

/// <summary>The web page on which a user is reported.</summary>
public static class ReportUser
{
    public static string GetReportUrl(User userInfo, string reportContent) =>
        ServiceSettings.Inst.Host(WebHost.Reports) + "/static/h5/index.htm?rscene=1"
        + $"&content={Uri.EscapeDataString(reportContent)}"
        + $"&t_role_id=0&t_role_name={Uri.EscapeDataString(userInfo.userName)}&t_world_id=0&t_plat_id=1&t_user_id={userInfo.uid}"
        + $"&role_id=0&role_name={Uri.EscapeDataString(UserInfoData.Inst.Self.userName)}&world_id=0&plat_id=1";
}
