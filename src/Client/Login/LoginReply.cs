namespace Mochuan.Client.Login;

/// <summary>An answer of the login service: 0 lets the user in.</summary>
sealed class LoginReply(int result, JsonElement json)
{
    public int Result => result;

    /// <summary>The server's own words.</summary>
    public string Text { get; } = json.GetJsonString("result_desc");

    public login_account_infos Account { get; } = new(json);

    /// <summary>The accounts to choose from; none when there is only <see cref="Account"/>.</summary>
    public login_account_infos[] Accounts { get; } =
    [
        .. JsonFields.ReadJson(json.GetJsonString("multi_accounts")).GetJsonList("login_account_infos").Select(entry => new login_account_infos(entry)),
    ];
}
