using System.Net;
using System.Text.Json.Nodes;

namespace Mochuan.Tests.Practice;

public sealed class WebSideTests : IDisposable
{
    readonly PracticeService service = new();

    public void Dispose() => service.Dispose();

    [Theory]
    [InlineData("Accept", "*/*", "", HttpStatusCode.OK)]
    [InlineData("Host", "rebound.example", "", HttpStatusCode.Forbidden)]
    [InlineData("Origin", "https://site.example", "", HttpStatusCode.Forbidden)]
    [InlineData("Origin", "http://127.0.0.1:1", "", HttpStatusCode.Forbidden)]
    [InlineData("Sec-Fetch-Site", "cross-site", "", HttpStatusCode.Forbidden)]
    [InlineData("Accept", "*/*", """{"a":"\ud800"}""", HttpStatusCode.BadRequest)]
    [InlineData("Accept", "*/*", """{"a":{"\ud800":1}}""", HttpStatusCode.BadRequest)]
    [InlineData("Accept", "*/*", "{", HttpStatusCode.BadRequest)]
    public void A_foreign_or_unreadable_request_makes_no_account(string header, string value, string body, HttpStatusCode status)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, service.Server.Address.Web + "/cgi/LoginByPassword?user_identifier=eve&password=x");
        request.Headers.Add(header, value);
        request.Content = new StringContent(body);

        Assert.Equal(status, service.Wait(service.Http.SendAsync(request, TestContext.Current.CancellationToken)).StatusCode);
        Assert.Equal(status == HttpStatusCode.OK, service.Context.Accounts.ByLogin("eve") is not null);
    }

    [Fact]
    public void A_page_that_waits_gets_the_user_of_the_token_and_the_values_of_a_form_or_of_json()
    {
        var (uid, credential) = service.LogInByName("甲");
        var token = Convert.ToBase64String(credential);
        service.Context.Web.AddForUserAsync("/test/*", async (user, call) =>
        {
            await Task.Yield();
            return $"{user.Uid} {call.File("photo")?.Length} {call.Object("board").Number("size")}";
        });

        Assert.Equal($"\"{uid} 3 0\"", Post(new MultipartFormDataContent { { new StringContent(token), "token" }, { new ByteArrayContent([1, 2, 3]), "photo", "a.jpg" } }));
        Assert.Equal($"\"{uid}  9\"", Post(new StringContent(new JsonObject { ["token"] = token, ["board"] = new JsonObject { ["size"] = 9 } }.ToJsonString())));
        Assert.Contains("111222", Post(new StringContent($$"""{"uid":{{uid}}}""")));

        string Post(HttpContent content) =>
            service.Wait(service.Wait(service.Http.PostAsync(service.Server.Address.Web + "/test/page", content)).Content.ReadAsStringAsync());
    }
}
