namespace Mochuan.Practice.People;

/// <summary>Keeps what users write as feedback, and answers the request for a robot's login code.</summary>
sealed class HelpPages(PracticeContext practice)
{
    const int LoginExpired = 100001;

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define("feedback", "CREATE TABLE feedback (uid INTEGER, time INTEGER, content TEXT)");
        var pages = new HelpPages(practice);
        practice.Web.Add("/qiv_feedback/ClientPushClientLog", pages.Feedback);
        practice.Web.Add("/qiv_feedback/ReportReviewClick", _ => new JsonObject { ["result"] = 0 });
        practice.Web.Add("/cgi/GetThirdPartyLoginQRCode", pages.RobotCode);
    }

    /// <summary>The logs that come with it lie on this machine already.</summary>
    JsonObject Feedback(WebCall call)
    {
        practice.Database.Run($"INSERT INTO feedback VALUES ({call.Number("uid")}, {practice.Now}, {call.Text("content")})");
        return new() { ["result"] = 0 };
    }

    /// <summary>No robot can reach this service, so the code holds no credential.</summary>
    JsonObject RobotCode(WebCall call) => practice.Web.UserOf(call) is { } user
        ? new() { ["result"] = 0, ["uid"] = user.Uid, ["client_type"] = call.Number("client_type"), ["service"] = "practice" }
        : new() { ["result"] = LoginExpired };
}
