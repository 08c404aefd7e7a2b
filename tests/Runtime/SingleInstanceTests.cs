using System.Collections.Concurrent;

namespace Mochuan.Tests.Runtime;

public sealed class SingleInstanceTests
{
    readonly string folder = TestFolders.New();

    [Fact]
    public void Later_starts_of_a_profile_hand_over_their_arguments_until_the_first_has_ended()
    {
        var received = new ConcurrentQueue<string[]>();
        using var first = new SingleInstance(folder);
        using var later = new SingleInstance(folder);
        using var otherProfile = new SingleInstance(Path.Combine(folder, "other"));
        Assert.Equal(SingleInstance.Outcome.First, first.Start([]));
        Assert.Equal(SingleInstance.Outcome.First, otherProfile.Start([]));
        first.Listen(received.Enqueue);

        foreach (var arguments in new string[][] { [], ["--language", "", "https://go.example/邀请?a=1 2"] })
        {
            Assert.Equal(SingleInstance.Outcome.HandedOver, later.Start(arguments));
            string[]? heard = null;
            Waiting.Until(() => received.TryDequeue(out heard), () => { }, "the arguments");
            Assert.Equal(arguments, heard);
        }

        first.Dispose();
        Assert.Equal(SingleInstance.Outcome.First, later.Start([]));
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_no_program_that_runs()
    {
        var file = Path.Combine(folder, "file");
        File.WriteAllText(file, "");
        using var instance = new SingleInstance(Path.Combine(file, "profile"));
        Assert.Equal(SingleInstance.Outcome.Unwritable, instance.Start([]));
        Assert.Null(FolderTrouble.Of(folder));
    }
}
