using System.Text.RegularExpressions;
using main_svr_adaptor;
using static Mochuan.Rules.LoginErrors;

namespace Mochuan.Practice.Accounts;

/// <summary>Logging in by name, code, device or token, and what belongs to an account: codes, passwords, names.</summary>
sealed partial class LoginPages(PracticeContext practice)
{
    const int Fine = 0;

    /// <summary>Any code will do here, so accounts made by one have logins of their own: no code opens an account by its name.</summary>
    const string ByCodeTo = "code ";

    const int ParloAccount = 1, YPAccount = 2, GuestAccount = 3;
    const int HighestStartingGrade = 20;

    readonly AccountStore accounts = practice.Accounts;
    readonly OutsideAccounts outside = new(practice.Web);

    public static void AddTo(PracticeContext practice)
    {
        var (web, pages) = (practice.Web, new LoginPages(practice));
        web.Add("/cgi/LoginByPassword", pages.ByPassword);
        web.Add("/cgi/LoginByAccessToken", call =>
            call.Number("account_type") is ParloAccount or YPAccount ? pages.ByOutsideAccount(call) : pages.ByDevice(call));
        web.Add("/cgi/AutoLogin", pages.ByToken);
        web.Add("/cgi/LoginBySmsVerificationCode", pages.ByCode);
        web.Add("/cgi/LoginByEmailVerificationCode", pages.ByCode);
        // No message is sent: any six digits are the right code.
        web.Add("/cgi/GetSmsVerificationCode", _ => Result(Fine));
        web.Add("/cgi/GetEmailVerificationCode", _ => Result(Fine));
        web.Add("/cgi/PhoneChangePassword", pages.ChangePassword);
        web.Add("/cgi/EmailCodeChangePassword", pages.ChangePassword);
        web.AddForUser("/cgi/AccountBindPhoneNumber", pages.BindPhone);
        web.AddForUser("/cgi/UpdateToken", pages.RefreshToken);
        web.AddForUser("/cgi/CheckNameValid", pages.CheckName);
        web.AddForUser("/cgi/RandomNick", pages.SuggestName);
        web.AddForUser("/cgi/ModifyNameLevel", pages.Register);
        practice.Gateway.Server(Servers.SVR_TYPE_MAINSVR_ADAPTOR)
            .On<FillRegisterInfoRequest, FillRegisterInfoResponse>(ClientMessageID.MTID_FILL_REGISTER_INFO, pages.FillRegisterInfo);
    }

    static JsonObject Result(int code) => new() { ["result"] = code, ["result_desc"] = "" };

    static string Phone(WebCall call) => PhoneNumbers.Read(call.Text("phone_num"), Country(call));

    static int Country(WebCall call) => (int)call.Number("nation_code");

    /// <summary>A new name gets an account of its own.</summary>
    JsonObject ByPassword(WebCall call)
    {
        var name = call.Text("user_identifier").Trim();
        var password = call.Text("password");
        if (name.Length == 0 || password.Length == 0)
            return Result(WrongPassword);
        Account?[] named = [accounts.ByLogin(name), accounts.ByLogin(ByCodeTo + name), accounts.ByName(name)];
        Account[] called = [.. accounts.ByTypedPhone(name)];
        List<Account> known = [.. named.OfType<Account>(), .. called];
        if (known.Count > 0)
            return known.Distinct().Where(one => AccountStore.HasPassword(one, password)).ToList() switch
            {
                [] => Result(WrongPassword),
                [_, _, ..] several when called.Length > 0 => Choice(several, call),
                [var owner, ..] => LoggedIn(owner, call),
            };
        var account = accounts.Create(name);
        accounts.SetPassword(account, password);
        return LoggedIn(account, call);
    }

    JsonObject ByOutsideAccount(WebCall call)
    {
        if (!outside.Redeem(call.Text("openid"), call.Text("access_token")))
            return Result(InvalidToken);
        var login = $"outside {call.Number("account_type")} {call.Text("openid")}";
        return LoggedIn(accounts.ByLogin(login) ?? accounts.Create(login), call);
    }

    JsonObject ByDevice(WebCall call)
    {
        if (call.Number("account_type") != GuestAccount)
            return Result(UnknownKindOfLogin);
        var device = call.Text("openid");
        if (device.Length == 0)
            return Result(NoDevice);
        var login = "guest " + device;
        var guest = accounts.ByLogin(login);
        if (guest is null)
        {
            guest = accounts.Create(login);
            guest.Nickname = call.Language.Translate("游客") + guest.Uid;
            guest.GlobalName = "Guest" + guest.Uid;
        }
        return LoggedIn(guest, call);
    }

    JsonObject ByToken(WebCall call)
    {
        if (accounts.ByUid(call.Number("uid")) is not { } account)
            return Result(InvalidToken);
        if (practice.Web.UserOf(call) == account)
            return LoggedIn(account, call, keepsOld: true);
        // Whoever deletes his account has no token, on any device.
        return Result(account.Token.Length > 0 && account.Device != call.Text("device_id_md5") ? OnOtherDevice : InvalidToken);
    }

    /// <summary>Whoever owns several accounts gets them all, to choose from.</summary>
    JsonObject ByCode(WebCall call)
    {
        if (!IsProven(call))
            return Result(WrongCode);
        Account[] owned = [.. Owned(call)];
        if (owned.Length == 0)
            owned = [accounts.Create(ByCodeTo + Address(call))];
        foreach (var account in owned)
            NotePhone(account, call);
        return owned.Length == 1 ? LoggedIn(owned[0], call, keepsOld: true) : Choice(owned, call);
    }

    JsonObject Choice(IEnumerable<Account> owned, WebCall call, int result = Fine)
    {
        var answer = Result(result);
        var logins = new JsonArray([.. owned.Select(account => LoggedIn(account, call, keepsOld: true))]);
        answer["multi_accounts"] = new JsonObject { ["login_account_infos"] = logins }.ToJsonString();
        return answer;
    }

    /// <summary>Whoever proves a phone number shows by it where he comes from.</summary>
    static void NotePhone(Account account, WebCall call)
    {
        if (Phone(call).Length > 0)
            (account.Phone, account.Country) = (Phone(call), Country(call));
    }

    static string Address(WebCall call) => Phone(call).Length > 0 ? $"+{Country(call)} {Phone(call)}" : call.Text("email");

    static bool IsProven(WebCall call) => Address(call).Length > 0 && SixDigits().IsMatch(call.Text("code"));

    IEnumerable<Account> Owned(WebCall call) => Phone(call).Length > 0
        ? accounts.ByPhone(Country(call), Phone(call))
        : new[] { accounts.ByLogin(ByCodeTo + Address(call)) }.OfType<Account>();

    JsonObject LoggedIn(Account account, WebCall call, bool keepsOld = false)
    {
        // The login by token names no language: the account keeps its own.
        if (call.Text("language").Length > 0)
            account.Language = call.Language;
        account.HasEmptyChat = true;
        account.Logins++;
        return new()
        {
            ["result"] = Fine,
            ["result_desc"] = "",
            ["uid"] = account.Uid,
            ["username"] = account.Nickname,
            ["englishname"] = account.GlobalName,
            ["token"] = accounts.NewToken(account, call.Text("device_id_md5"), keepsOld),
            ["phone_number"] = account.Phone,
            ["grade"] = account.Grade,
            ["avatarid"] = account.Avatar,
            ["avatar_md5"] = $"{account.AvatarVersion}",
            ["multi_accounts"] = "",
        };
    }

    /// <summary>Of several accounts behind a number only the one that the request names gets the new password.</summary>
    JsonObject ChangePassword(WebCall call)
    {
        if (!IsProven(call))
            return Result(WrongCode);
        var owned = Owned(call).ToList();
        if (call.Text("token").Length > 0)
            owned.RemoveAll(account => account != practice.Web.UserOf(call));
        if (owned.Count > 1)
            return Choice(owned, call, SeveralAccounts);
        if (owned is not [var account])
            return Result(PhoneWithoutAccount);
        accounts.SetPassword(account, call.Text("password"));
        return Result(Fine);
    }

    JsonObject BindPhone(Account account, WebCall call)
    {
        if (!IsProven(call))
            return Result(WrongCode);
        NotePhone(account, call);
        accounts.SetPassword(account, call.Text("password"));
        return Result(Fine);
    }

    JsonObject RefreshToken(Account account, WebCall call) =>
        new() { ["result"] = Fine, ["token"] = accounts.NewToken(account, account.Device, keepsOld: true) };

    JsonObject CheckName(Account account, WebCall call) => Result(Judge(call.Text("nickname"), account));

    JsonObject SuggestName(Account account, WebCall call)
    {
        // Written alike in Chinese and Japanese.
        string[] first = account.Language.KeepsChineseNames
            ? ["明月", "青山", "踏雪", "枕石", "清泉", "竹林", "秋水", "松下"] // Not shown
            : ["Rain", "Cloud", "Snow", "Pebble", "Breeze", "Bamboo", "Tea", "Cedar"];
        string name;
        do
            name = first[practice.Chance.Next(first.Length)] + practice.Chance.Next(100, 1000);
        while (accounts.IsTaken(name, account));
        return new JsonObject { ["result"] = Fine, ["nickname"] = name };
    }

    JsonObject Register(Account account, WebCall call) => Result(GiveName(account, call.Text("new_nickname").Trim(), call.Number("new_grade")));

    FillRegisterInfoResponse FillRegisterInfo(Session from, FillRegisterInfoRequest request)
    {
        var account = accounts[from.Uid];
        var registers = request.op_type == (int)FillRegisterInfoOpType.FillRegisterInfoOpTypeRegister && !account.HasNickname;
        var result = registers ? GiveName(account, request.nickname?.Trim() ?? "", request.grade ?? 0) : Fine;
        return new() { result = result, nickname = account.Nickname, englishname = account.GlobalName, grade = account.Grade };
    }

    /// <summary>A new account chooses once: later changes take a card. A repeated request has succeeded.</summary>
    int GiveName(Account account, string name, long grade)
    {
        if (account.HasNickname)
            return name == account.Nickname ? Fine : NicknameForbidden;
        var verdict = Judge(name, account);
        if (verdict != Fine)
            return verdict;
        account.Nickname = name;
        account.Grade = (int)Math.Clamp(grade, 0, HighestStartingGrade);
        accounts.Save(account);
        return Fine;
    }

    static int JudgeForm(string name) => ProfileTerms.WidthOf(name) switch
    {
        < ProfileTerms.NarrowestName => NicknameTooShort,
        > ProfileTerms.WidestName => NicknameTooLong,
        _ => name.Replace(" ", "").All(ProfileTerms.AllowsInNames) ? Fine : NicknameCharacters,
    };

    public static bool IsGoodName(string name) => JudgeForm(name) == Fine;

    int Judge(string name, Account account) => IsGoodName(name) && accounts.IsTaken(name, account) ? NicknameTaken : JudgeForm(name);

    [GeneratedRegex(@"^\d{6}\z")]
    private static partial Regex SixDigits();
}
