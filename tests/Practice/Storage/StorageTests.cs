using System.Text.Json.Nodes;
using Mochuan.Practice.Storage;
using proto.online_push;

namespace Mochuan.Tests.Practice;

public sealed class StorageTests
{
    const ClientMessageID ToldInDialog = ClientMessageID.DIALOG_MESSAGE_NOTIFY;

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

    [Theory]
    //  bytes that are left of the file, and whether others follow them
    [InlineData(0, false, true)]
    [InlineData(0, true, true)]
    [InlineData(20_000, true, true)]
    [InlineData(40_000, false, true)]
    [InlineData(0, false, false)]
    public void A_damaged_database_is_kept_aside_and_its_users_are_told_once_what_is_lost(int whole, bool isOverwritten, bool hasCopy)
    {
        using var service = new PracticeService();
        var player = service.LogIn("甲");
        if (hasCopy)
        {
            service.Pass(21);
            service.Until(() => Directory.GetFiles(service.FolderOfLife, "*.copy.db").Length > 0);
        }
        service.Context.Wallet.Give(player.Uid, Asset.Coins, 5, "test");
        service.Context.Database.Number($"PRAGMA wal_checkpoint(TRUNCATE)");
        service.Kill();
        var file = Path.Combine(service.FolderOfLife, Database.FileName);
        var bytes = File.ReadAllBytes(file);
        File.WriteAllBytes(file, [.. bytes[..whole], .. isOverwritten ? Enumerable.Repeat((byte)7, bytes.Length - whole) : []]);
        service.Restart();

        Assert.NotEmpty(Directory.GetFiles(service.FolderOfLife, "*.damaged*"));
        player = service.LogIn("甲");
        Assert.Contains(hasCopy ? "2026-10-14 10:" : "没有副本", player.Hear<DialogMessageNotify>(ToldInDialog).msg);
        Assert.Equal(10_000, service.Context.Wallet.Balance(player.Uid, Asset.Coins));
        player.CutLine();
        player.Connect();
        service.Pass(1);
        Assert.False(player.HasHeard(ToldInDialog));
    }

    [Fact]
    public void The_logs_of_the_last_runs_are_kept()
    {
        var path = Path.Combine(TestFolders.New(), "practice.log");
        foreach (var run in "abc-defg")
            using (var log = RunLog.Open(path))
                log.Write($"{run}".Trim('-'));
        Assert.Equal("gfedcb", string.Concat(Enumerable.Range(0, 9)
            .Select(age => age == 0 ? path : Path.ChangeExtension(path, $"{age}.log")).Where(File.Exists).Select(File.ReadAllText)));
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
