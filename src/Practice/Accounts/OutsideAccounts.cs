using System.Net;
using System.Security.Cryptography;

namespace Mochuan.Practice.Accounts;

/// <summary>Stands in for the login pages of Parlo and YP: whatever name is typed there is the outside account.</summary>
sealed class OutsideAccounts
{
    const string Redirect = "/parlo/plredirect.html", Exchange = "/bexaapp/cgi-bin/CommonMobileCGI/Common_AuthorizeHelper";

    /// <summary>Each serves the login that is under way.</summary>
    readonly Dictionary<string, string> openIdByToken = [];

    public OutsideAccounts(WebSide web)
    {
        web.AddHtml("/connect/qrconnect", Form);
        web.AddHtml("/oauth2.0/authorize", Form);
        web.AddHtml(Redirect, call => new Article("正在登录", "").Write(call.Language));
        web.AddFile(Exchange, "text/javascript", Grant);
        web.AddFile(Exchange + "ForPL", "text/javascript", Grant);
    }

    /// <summary>Whether the exchange gave this token for this open id. A token serves once.</summary>
    public bool Redeem(string openId, string token) => openIdByToken.Remove(token, out var owner) && owner == openId;

    static string Form(WebCall call) =>
        new Article("练习登录", "", "这是练习服务的替身页面，不会联系任何外部账号。输入一个名字即可。").Write(call.Language) + $"""
            <script>document.querySelector('button').remove()</script>
            <form action="{Redirect}">
              <input type="hidden" name="state" value="{WebUtility.HtmlEncode(call.Text("state"))}">
              <input type="hidden" name="language" value="{call.Number("language")}">
              <input name="code" required autofocus maxlength="20" style="box-sizing: border-box; width: 100%; padding: 12px; font: inherit">
              <button>{call.Language.Translate("登录")}</button>
            </form>
            """;

    byte[] Grant(WebCall call)
    {
        var token = RandomNumberGenerator.GetHexString(32);
        var name = openIdByToken[token] = call.Text("authCode");
        var answer = new JsonObject { ["result"] = 0, ["openid"] = name, ["accesstoken"] = token, ["nickname"] = name, ["headurl"] = "" };
        return Encoding.UTF8.GetBytes($"callback({answer.ToJsonString()});");
    }
}
