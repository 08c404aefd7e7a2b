using System.Security.Cryptography;
using System.Web;

namespace Mochuan.Client.Login;

/// <summary>The addresses of one login through Parlo's or YP's own page, and the check of what comes back from there.</summary>
public sealed class WebAuthorization(LoginType type)
{
    const string Letters = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

    public string State { get; } = (type == LoginType.LoginByTovik ? "fromPLAuth" : "fromYPAuth") + RandomNumberGenerator.GetString(Letters, 16);

    public string PageAddress => (IsParlo
        ? $"{Host(WebHost.Parlo)}/connect/qrconnect?appid={Setting("parloWebApp")}&response_type=code&scope={Setting("parloWebScope")}"
        : $"{Host(WebHost.YP)}/oauth2.0/authorize?scope=all&response_type=code&client_id={Setting("ypClient")}")
        + $"&state={State}&redirect_uri={Uri.EscapeDataString(RedirectAddress)}";

    static string RedirectAddress => $"{Host(WebHost.Pages)}/parlo/plredirect.html?requrl="
        + Uri.EscapeDataString($"{Host(WebHost.Pages)}/kvwqshare/transform?urlData={Setting("shareId")}");

    bool IsParlo => type == LoginType.LoginByTovik;

    /// <summary>The authorisation code in the address of a page; null unless that is the answer to this very login.</summary>
    public string? CodeOf(Uri page)
    {
        var (expected, query) = (new Uri(RedirectAddress), HttpUtility.ParseQueryString(page.Query));
        var isAnswer = page.Scheme == expected.Scheme && page.Authority == expected.Authority && query["state"] == State;
        return isAnswer && query["code"] is { Length: > 0 } code ? code : null;
    }

    public string ExchangeAddress(string code) =>
        $"{Host(WebHost.Bexa)}/bexaapp/cgi-bin/CommonMobileCGI/Common_AuthorizeHelper{(IsParlo ? "ForPL" : "")}"
        + $"?gameid={Setting("bexaGame")}&accounttype={(IsParlo ? 2 : 1)}&clienttype={Setting("bexaClientType")}"
        + $"&authCode={Uri.EscapeDataString(code)}&authRandomState={State}&authRedirectURL={Uri.EscapeDataString(RedirectAddress)}";

    static string Host(WebHost host) => ServiceSettings.Inst.Host(host);

    static string Setting(string name) => Uri.EscapeDataString(ServiceSettings.Inst.Key(name));
}
