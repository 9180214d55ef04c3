using Raylib_cs;
using Scene;
using Scene.Widgets;
using Image = Raylib_cs.Image;

namespace Sixaside.Window;

/// <summary>Keeps what the player sees, so that it can stay or go in its own time when the game already shows something else.</summary>
internal sealed class PictureKeeper
{
    private readonly World _world;
    private readonly List<TaskCompletionSource> _wanted = [];

    public PictureKeeper(World world)
    {
        _world = world;
        world.Screen.PictureWanted += _wanted.Add;
    }

    /// <summary>What a <see cref="KeptPicture"/> shows.</summary>
    public Texture2D? Last { get; private set; }

    /// <summary>When a picture is complete and not shown yet.</summary>
    public void Keep(Stage stage)
    {
        if (_wanted.Count == 0)
        {
            return;
        }

        Rlgl.DrawRenderBatchActive();
        var picture = Read(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (!stage.IsWhole)
        {
            Raylib.ImageCrop(ref picture, new Rectangle(stage.Corner, stage.Size));
        }

        Last = Load(picture);
        Raylib.UnloadImage(picture);
        var wanted = _wanted.ToArray();
        _wanted.Clear();

        // Inside a step, or the next picture would look for things that are gone.
        _world.MainThread.Post(_ => Array.ForEach(wanted, kept => kept.TrySetResult()), null);
    }

    // Fresh memory of this size costs several pictures' time, and the last one is no longer shown.
    private unsafe Texture2D Load(Image picture)
    {
        if (Last is { } old)
        {
            if ((old.Width, old.Height) == (picture.Width, picture.Height))
            {
                Raylib.UpdateTexture(old, picture.Data);
                return old;
            }

            Raylib.UnloadTexture(old);
        }

        return Raylib.LoadTextureFromImage(picture);
    }

    // In the window's own pixels: raylib's picture of the screen counts in those of a display that enlarges everything.
    private static unsafe Image Read(int width, int height) => new()
    {
        Data = Rlgl.ReadScreenPixels(width, height),
        Width = width,
        Height = height,
        Mipmaps = 1,
        Format = PixelFormat.UncompressedR8G8B8A8,
    };
}
