namespace Mochuan.Online.Web;

/// <summary>Tells the service's own pages who reads them. News and adverts may also lead anywhere else.</summary>
public static class OwnPages
{
    /// <summary>The address with the query added; as it is when it lies on somebody else's host.</summary>
    public static string WithReader(string address, string query) => ServiceSettings.Inst.IsOwn(address) && new Uri(address) is var page
        ? page.GetLeftPart(UriPartial.Query) + (page.Query.Length > 0 ? "&" : "?") + query + page.Fragment
        : address;

    /// <summary>The signature of the uid and time in a page's address.</summary>
    public static string Proof(long time, string key) => UtilityTools.MD5_32($"{UserInfoData.Inst.Self.uid}{time}{ServiceSettings.Inst.Key(key)}");
}
