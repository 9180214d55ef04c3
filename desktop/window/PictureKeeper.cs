using Raylib_cs;
using Scene;
using Scene.Widgets;
using Sixaside.Graphics;
using Color = Raylib_cs.Color;

namespace Sixaside.Window;

/// <summary>Keeps what the player sees, so that it can stay or go in its own time when the game already shows something else.</summary>
internal sealed class PictureKeeper
{
    private readonly World _world;
    private readonly List<TaskCompletionSource> _wanted = [];
    private RenderTexture2D? _last;

    public PictureKeeper(World world)
    {
        _world = world;
        world.Screen.PictureWanted += _wanted.Add;
    }

    /// <summary>What a <see cref="KeptPicture"/> shows. As all that was drawn, it stands upside down.</summary>
    public Texture2D? Last => _last?.Texture;

    /// <summary>When a picture is complete and not shown yet.</summary>
    public void Keep(Stage stage)
    {
        if (_wanted.Count == 0)
        {
            return;
        }

        var canvas = Canvas((int)stage.Size.X, (int)stage.Size.Y);
        var (width, height) = (canvas.Texture.Width, canvas.Texture.Height);
        var (left, low) = ((int)stage.Corner.X, Raylib.GetScreenHeight() - (int)stage.Corner.Y - height);
        Rlgl.DrawRenderBatchActive();
        PixelCopy.Copy(source: 0, left, low, width, height, canvas.Id);

        // A window's picture can have holes where something transparent was drawn.
        Rlgl.ColorMask(false, false, false, true);
        Raylib.ClearBackground(Color.White);
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableFramebuffer();
        var wanted = _wanted.ToArray();
        _wanted.Clear();

        // Inside a step, or the next picture would look for things that are gone.
        _world.MainThread.Post(_ => Array.ForEach(wanted, kept => kept.TrySetResult()), null);
    }

    // Fresh memory of this size costs a picture's time, and the last one is no longer shown.
    private RenderTexture2D Canvas(int width, int height)
    {
        if (_last is { } old && (old.Texture.Width, old.Texture.Height) != (width, height))
        {
            Raylib.UnloadRenderTexture(old);
            _last = null;
        }

        return _last ??= PaintedTexture.Canvas(width, height);
    }
}
