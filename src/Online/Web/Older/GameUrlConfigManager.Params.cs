namespace Mochuan.Online.Web;

public sealed partial class GameUrlConfigManager
{
    static readonly string[] RecordFields =
    [
        "svrtype", "svrid", "roomid", "tableid", "chessid", "gametag", "title", "chatid", "uin", "support",
        "createtime", "desc", "roomType", "statisticsShareType", "clientType",
    ];

    static string H5ShareJipuUrlShareWithQGW => Pages + "/mochuannewshare/";

    /// <summary>A field of an address, followed by what parts it from the next.</summary>
    public static string MakeUrlParam(string key, string value, string end) => $"{key}={value}{end}";

    /// <summary>The older link to a stored record.</summary>
    /// <param name="values">One for each of the link's fields, in their order.</param>
    public static string MakeH5JipuShareUrl(params string[] values) =>
        H5ShareJipuUrlShareWithQGW + "?" + string.Concat(RecordFields.Zip(values, (key, value) => MakeUrlParam(key, WireText.Escape(value), "&")));
}
