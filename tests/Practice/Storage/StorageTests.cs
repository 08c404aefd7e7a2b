using System.Text.Json.Nodes;
using Mochuan.Practice;
using Mochuan.Practice.Money;
using Mochuan.Practice.Storage;
using Mochuan.Runtime;

namespace Mochuan.Tests.Practice;

public sealed class StorageTests
{
    [Fact]
    public void Schema_steps_run_once_values_stay_values_and_only_the_owner_reads_the_file()
    {
        const string create = "CREATE TABLE notes (text TEXT)", text = "'); DROP TABLE notes; --";
        using var test = new TestWorld();
        var database = test.World.Single<Database>();
        database.Define("notes", create);
        database.Run($"INSERT INTO notes VALUES ({text})");

        test.Restart();
        database = test.World.Single<Database>();
        database.Define("notes", create, "ALTER TABLE notes ADD stars INTEGER DEFAULT 3");

        Assert.Equal([(text, 3)], database.Query($"SELECT * FROM notes", row => (row.Text("text"), row.Int("stars"))));
        foreach (var file in Directory.GetFiles(test.Folder, Database.FileName + "*"))
            Assert.True(OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite));
    }

    [Fact]
    public async Task The_file_of_an_earlier_version_is_imported_once_with_all_that_can_be_read()
    {
        var folder = TestFolders.New();
        File.WriteAllText(Path.Combine(folder, "practice.json"), """
            {
              "Accounts": [
                { "Uid": 10000, "Login": "broke", "Nickname": "青山", "Grade": "three", "Since": "2025-06-01T08:00:00Z" },
                { "Uid": 10001, "Login": "rich", "Coins": 10300, "Won": 3 }
              ],
              "Games": [
                { "Id": 77, "Black": 10000, "White": 10001, "BoardSize": 9, "CountsArea": true, "Sgf": "(;SZ[9]KM[0]HA[2]AB[gc]AB[cg];W[ee];B[];W[dd])" }
              ]
            }
            """);
        for (var start = 0; start < 2; start++)
        {
            await using var server = new PracticeServer(new Folders(folder, folder, _ => null));
            var practice = server.Context;
            Assert.Equal(("青山", 2025, 3), (practice.Accounts[10000].Nickname, practice.Accounts[10000].Since.Year, practice.Accounts[10001].Won));
            Assert.Equal((0, 10300), (practice.Wallet.Balance(10000, Asset.Coins), practice.Wallet.Balance(10001, Asset.Coins)));
            var match = Assert.Single(practice.PlayedGames.Of(10001, 10)).Replay();
            Assert.Equal((3, 2, 2), (match.Moves.Count, match.Position().Count('1'), match.Position().Count('2')));
        }
    }

    [Fact]
    public void Daily_limits_and_memberships_follow_the_calendar()
    {
        using var service = new PracticeService();
        var (practice, uid) = (service.Context, service.LogInByName("甲").Uid);
        practice.World.Now = new DateTimeOffset(new DateTime(2030, 1, 10, 18, 0, 0, DateTimeKind.Local));
        practice.Memberships.Extend(uid, MemberTier.Platinum, TimeSpan.FromDays(1));
        practice.Memberships.Extend(uid, MemberTier.Gold, TimeSpan.FromDays(1));
        practice.Memberships.Extend(uid, MemberTier.Gold, TimeSpan.FromDays(1));
        Assert.Equal([true, true, false], [Use(), Use(), Use()]);
        Assert.Equal((2, 24), Membership());

        service.PassDays(0.5);
        Assert.True(Use());
        Assert.Equal(3, practice.Counters.Total(uid, "hints"));
        service.PassDays(1);
        Assert.Equal((1, 12), Membership());
        service.PassDays(5);
        Assert.Equal(MemberTier.None, practice.Memberships.MemberType(uid));
        // The record goes on naming the membership that has run out, for the reminder.
        Assert.Equal((1, -108), Membership());
        practice.Memberships.Extend(uid, MemberTier.Gold, TimeSpan.FromDays(1));
        Assert.Equal((1, 24), Membership());

        bool Use() => practice.Counters.TryUse(uid, "hints", limit: 2);

        (int Type, double HoursLeft) Membership()
        {
            var profile = JsonNode.Parse(service.Wait(service.Http.GetStringAsync($"{practice.Address.Web}/cgi/QueryUserInfoPanel?dstuid={uid}")))!;
            return ((int)profile["member_type"]!, Math.Round(((long)profile["member_end_date"]! - (long)profile["server_time"]!) / 3600.0));
        }
    }
}
