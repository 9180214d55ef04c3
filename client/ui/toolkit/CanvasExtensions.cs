/*
 * Turns the mode of a canvas into text, as the enum member's own name or as a longer fixed one.
 */
using Scene.Layout;

namespace Client.Ui.Toolkit;

/// <summary>Names for how a canvas is drawn.</summary>
public static class CanvasExtensions
{
    private const string Undefined = "Undefined";

    /// <summary>
    /// A value without a member has no name and gives "Undefined".
    /// </summary>
    public static string GetRenderModeName(this Canvas canvas) => Enum.GetName(canvas.Mode) ?? Undefined;

    public static string GetFullRenderModeName(this Canvas canvas) => canvas.Mode switch
    {
        CanvasMode.Overlay => "ScreenSpaceOverlay",
        CanvasMode.Camera => "ScreenSpaceCamera",
        CanvasMode.World => "WorldSpace",
        _ => Undefined,
    };
}
