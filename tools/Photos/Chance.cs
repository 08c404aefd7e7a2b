using System.Numerics;
using SkiaSharp;

namespace Mochuan.Photos;

static class Chance
{
    extension(Random random)
    {
        public float Between(float least, float most) => least + (most - least) * random.NextSingle();

        public bool Happens(double probability) => random.NextDouble() < probability;

        /// <summary>Around 0 in the shape of a bell, with this standard deviation.</summary>
        public float Around(float deviation) => (random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f) * 2 * deviation;

        public Vector2 Scatter(float deviation) => new(random.Around(deviation), random.Around(deviation));

        public SKColor AnyColour() => SKColor.FromHsv(random.Between(0, 360), random.Between(0, 8) * random.Between(0, 10), random.Between(8, 98));
    }
}
