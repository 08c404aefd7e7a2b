using System.Text;
using Mochuan.Tests.Web;

namespace Mochuan.Tests.Users;

public sealed class UserInfoDataTests : IDisposable
{
    readonly TestWorld client = new();
    readonly WebServer server = new();

    public UserInfoDataTests()
    {
        server.SetAsService(client.Folder);
        client.Restart();
        UserInfoData.Inst.Self.uid = 7;
    }

    public void Dispose()
    {
        server.Dispose();
        client.Dispose();
    }

    User? Ask(string reply, string key = "7", UserInfoData.dstEnum kind = UserInfoData.dstEnum.uid)
    {
        server.Answer = _ => Encoding.UTF8.GetBytes(reply);
        return client.Wait(UserInfoData.Inst.GetUserInfo(key, kind)).User;
    }

    [Theory]
    [InlineData("""{"result":1}""", true)]
    [InlineData("<html>", false)]
    [InlineData(null, false)]
    public void No_such_user_differs_from_no_answer(string? reply, bool isAnswered)
    {
        server.Answer = _ => reply is null ? null : Encoding.UTF8.GetBytes(reply);
        Assert.Equal(new UserLookup(null, isAnswered), client.Wait(UserInfoData.Inst.GetUserInfo("nobody", UserInfoData.dstEnum.name)));
    }

    [Theory]
    [InlineData("""{"danrecentroundinfo":"","last_perf":"+-=+"}""", "101")]
    [InlineData("""{"danrecentroundinfo":"","last_perf":"win"}""", "")]
    [InlineData("""{"danrecentroundinfo":[1,0,1],"last_perf":"+"}""", "101")]
    [InlineData("""{"danrecentroundinfo":"11=0"}""", "110")]
    [InlineData("""{"danrecentroundinfo":null,"qi_feng_info":7,"state_info":{},"dan":"x"}""", "")]
    public void Recent_results_come_in_many_forms(string fields, string recent) =>
        Assert.Equal(recent, Ask("""{"result":0,"uid":8,""" + fields[1..])!.recent);

    [Fact]
    public void An_answer_about_the_signed_in_user_refreshes_that_record_and_others_get_their_own()
    {
        var heard = new List<object>();
        Msgs.Inst.Reg(eEventType.UserInfoRespone, data => heard.Add(data[0]));

        var self = Ask("""{"result":0,"uid":7,"money":500}""");
        var other = Ask("""{"result":0,"uid":8,"money":9}""");

        Assert.Same(UserInfoData.Inst.Self, self);
        Assert.Equal((500, 9), (self!.qivMoney, other!.qivMoney));
        Assert.Equal([self, other], heard);
    }

    [Fact]
    public void What_changed_while_the_connection_was_down_is_asked_for()
    {
        server.Answer = _ => """{"result":0,"uid":7,"money":500}"""u8.ToArray();
        Msgs.Inst.Fire(eEventType.OnQGWChannelConnected);
        client.Until(() => UserInfoData.Inst.Self.qivMoney == 500);
    }

    [Theory]
    [InlineData("""{"result":1,"uid":7,"money":5}""")]
    [InlineData("""{"uid":7,"money":5}""")]
    [InlineData("<html>")]
    [InlineData("")]
    public void Without_a_success_there_is_no_user_and_nothing_changes(string reply)
    {
        Assert.Null(Ask(reply));
        Assert.Equal((0, ""), (UserInfoData.Inst.Self.qivMoney, UserInfoData.Inst.Self.CoinsShown));
    }

    [Fact]
    public void A_typed_name_cannot_add_to_the_question()
    {
        Ask("{}", "a&dstuid=9 #棋", UserInfoData.dstEnum.name);
        Assert.StartsWith("GET /cgi/QueryUserInfoPanel?srcuid=7&username=a%26dstuid%3d9+%23%e6%a3%8b&time_stamp=", server.Requests.Single());
    }
}
