using System.Diagnostics;
using Mochuan.Practice.Photo;

namespace Mochuan.Photos;

/// <summary>Measures the reader on rendered photos that no training has seen.</summary>
public static class Survey
{
    static readonly int[] Sizes = [19, 13, 19, 9];

    public static RenderedPhoto Photo(int number) => new(number, Sizes[number % Sizes.Length], 700 + number % 5 * 100);

    public static void Run(PointNet net, int count)
    {
        var (exact, refused, seconds) = (0, 0, new List<double>());
        for (var number = 0; number < count; number++)
        {
            var photo = Photo(number);
            var clock = Stopwatch.StartNew();
            var stones = new BoardReader(net).Read(photo.Jpeg, photo.Size);
            seconds.Add(clock.Elapsed.TotalSeconds);
            var wrong = stones?.Cast<StoneColor>().Zip(photo.Stones.Cast<StoneColor>()).Count(pair => pair.First != pair.Second);
            exact += wrong == 0 ? 1 : 0;
            refused += wrong is null ? 1 : 0;
            if (wrong != 0)
                Console.WriteLine($"photo {number}: {(wrong is null ? "refused" : $"{wrong} points wrong")}");
        }
        Console.WriteLine($"{exact} of {count} exact, {refused} refused, {count - exact - refused} wrong; {seconds.Average():F2} s each, {seconds.Max():F2} s at most");
    }
}
