namespace Mochuan.Client.Login;

/// <summary>An account that the service lets in, or one of several that a phone number has.</summary>
public sealed class login_account_infos(JsonElement json)
{
    public uint uid { get; } = json.GetJsonUint("uid");

    public string username { get; } = json.GetJsonString("username");

    public string englishname { get; } = json.GetJsonString("englishname");

    /// <summary>The login token as text, and decoded for the gateway.</summary>
    public string token { get; } = json.GetJsonString("token");

    public byte[] credential { get; } = json.GetJsonBase64("token") ?? [];

    public string phone_number { get; } = json.GetJsonString("phone_number");

    public int grade { get; } = json.GetJsonInt("grade");

    public int avatarid { get; } = json.GetJsonInt("avatarid");

    public string avatar_md5 { get; } = json.GetJsonString("avatar_md5");

    /// <summary>0 when this account may log in; otherwise <see cref="login_ret_desc"/> says why not.</summary>
    public int login_ret { get; } = json.GetJsonInt("login_ret");

    public string login_ret_desc { get; } = json.GetJsonString("login_ret_desc");

    /// <summary>Has the uid and credential that the gateway needs.</summary>
    public bool IsUsable => uid > 0 && credential.Length > 0;
}
