using Raylib_cs;
using Sixaside;
using Sixaside.Graphics;

namespace Tests.Desktop;

public sealed class PictureFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    [Fact]
    public void A_saved_picture_is_the_same_when_it_is_loaded()
    {
        var loaded = Raylib.LoadImage(Save("png"));

        Assert.Equal((3, 2), (loaded.Width, loaded.Height));
        Assert.Equal(new Color(10, 20, 30, 255), Raylib.GetImageColor(loaded, 0, 0));
        Assert.Equal(new Color(200, 100, 0, 128), Raylib.GetImageColor(loaded, 2, 1));
        Raylib.UnloadImage(loaded);
    }

    [Theory]
    [InlineData("JPG", new byte[] { 0xFF, 0xD8, 0xFF })]
    [InlineData("tga", new byte[] { 0, 0, 10 })]
    [InlineData("exr", new byte[] { 0x76, 0x2F, 0x31, 0x01 })]
    public void The_ending_says_the_format(string ending, byte[] start) =>
        Assert.Equal(start, File.ReadAllBytes(Save(ending))[..start.Length]);

    [Fact]
    public void The_last_number_of_an_exr_file_is_the_red_of_the_last_pixel() =>
        Assert.Equal(200f / 255f, BitConverter.ToSingle(File.ReadAllBytes(Save("exr")).AsSpan()[^4..]), 5);

    [Fact]
    public void What_is_no_picture_is_refused_by_name() =>
        Assert.Contains("sheet.txt", Assert.Throws<MistakeException>(() => Save("txt")).Message, StringComparison.Ordinal);

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private string Save(string ending)
    {
        var picture = Raylib.GenImageColor(3, 2, new Color(10, 20, 30, 255));
        Raylib.ImageDrawPixel(ref picture, 2, 1, new Color(200, 100, 0, 128));
        var path = Path.Combine(_folder, $"sheet.{ending}");
        try
        {
            SaveTextureToFileUtility.SaveImageToFile(picture, path);
        }
        finally
        {
            Raylib.UnloadImage(picture);
        }

        return path;
    }
}
