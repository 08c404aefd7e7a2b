using Mochuan.Client.Features.Play;
using proto.game;

namespace Mochuan.Tests.Features.Play;

public sealed class TerritoryTests
{
    [Theory]
    [InlineData(true, "40", "650", 4.5f)]
    [InlineData(false, "40", "3.75", 3.5f)]
    [InlineData(true, "forty", "650", null)]
    [InlineData(true, "40", "NaN", null)]
    public void The_lead_is_read_with_the_messages_own_komi(bool isCount, string blackPoints, string komi, float? lead)
    {
        var judged = new CalculateHttpResponse { black_points = blackPoints, black_capture = 3, white_points = "30", white_capture = 2, komi = komi };
        Assert.Equal(lead, (isCount ? Territory.ReadCount(judged) : Territory.ReadEstimate(judged))?.Lead);
    }
}
