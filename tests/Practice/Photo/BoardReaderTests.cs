using Mochuan.Photos;
using Mochuan.Practice.Photo;
using SkiaSharp;

namespace Mochuan.Tests.Practice;

public sealed class BoardReaderTests
{
    readonly BoardReader reader = new(PointNet.Trained);

    [Theory]
    [InlineData(3, 9)]
    [InlineData(5, 13)]
    [InlineData(0, 19)]
    public void A_photo_is_read_stone_for_stone(int seed, int size)
    {
        var photo = new RenderedPhoto(seed, size, 700);
        Assert.Equal(photo.Stones, reader.Read(photo.Jpeg, size));
    }

    [Theory]
    [InlineData(13, 9)]
    [InlineData(9, 13)]
    public void A_board_of_another_size_is_refused(int size, int asked) =>
        Assert.Null(reader.Read(new RenderedPhoto(3, size, 600).Jpeg, asked));

    [Fact]
    public void What_shows_no_board_is_refused()
    {
        var cutOff = new RenderedPhoto(3, 9, 400).Jpeg[..600];
        byte[][] files = [[], "no picture"u8.ToArray(), cutOff, Blank(400, 400), Blank(1, 1), Blank(4000, 100)];
        Assert.All(files, file => Assert.Null(reader.Read(file, 9)));
    }

    static byte[] Blank(int width, int height)
    {
        using var picture = new SKBitmap(width, height);
        picture.Erase(SKColors.BurlyWood);
        using var file = picture.Encode(SKEncodedImageFormat.Jpeg, 80);
        return file.ToArray();
    }
}
