using System.Threading.Channels;
using Mochuan.Runtime;

namespace Mochuan.Tests.Runtime;

public sealed class SingleInstanceTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    [Fact]
    public async Task Later_starts_of_a_profile_hand_over_their_arguments_until_the_first_has_ended()
    {
        var received = Channel.CreateUnbounded<string[]>();
        using var first = new SingleInstance(folder.FullName);
        using var later = new SingleInstance(folder.FullName);
        using var otherProfile = new SingleInstance(Path.Combine(folder.FullName, "other"));
        Assert.Equal(SingleInstance.Outcome.First, first.Start([]));
        Assert.Equal(SingleInstance.Outcome.First, otherProfile.Start([]));
        first.Listen(arguments => received.Writer.TryWrite(arguments));

        foreach (var arguments in new string[][] { [], ["--language", "", "https://go.example/邀请?a=1 2"] })
        {
            Assert.Equal(SingleInstance.Outcome.HandedOver, later.Start(arguments));
            var next = received.Reader.ReadAsync(TestContext.Current.CancellationToken).AsTask();
            Assert.Equal(arguments, await next.WaitAsync(TimeSpan.FromSeconds(20), TestContext.Current.CancellationToken));
        }

        first.Dispose();
        Assert.Equal(SingleInstance.Outcome.First, later.Start([]));
    }
}
