using System.Numerics;
using Scene.Rendering;
using Scene.Widgets;

namespace Client.Features.Athletes;

/// <summary>The screens that show an athlete.</summary>
public enum ScreensWithAthletes
{
    None = 0,
    Lobby = 1,
    LegendPath = 2,
    BallersUpgrades = 3,
    BallerPage = 4,
    BallerUnlock = 5,
    BallerSkinPreview = 6,
    BallerSkinSlot = 7,
    TeamVsTeamHome = 8,
    LineUp = 9,
    EmsQuests = 10,
    EmsRankWidget = 11,
    EmsSkillCard = 12,
    EmsUpgradesReadyWidget = 13,
    EmsNextBallerWidget = 14,
    RankRoom = 15,
    LegendPathInProgress = 16,
    TeamVsTeamAway = 17,
}

/// <summary>How an athlete stands on one screen.</summary>
public sealed record AlignmentParameters
{
    public ScreensWithAthletes Screen { get; init; }

    /// <summary>Degrees that a flat portrait is turned.</summary>
    public float Rotation { get; init; }

    /// <summary>Degrees that a living figure is turned.</summary>
    public Vector3 RotationXYZ { get; init; }

    /// <summary>Units that the picture lies beside its place.</summary>
    public Vector2 Position { get; init; }

    /// <summary>From 0 to 2.</summary>
    public float Scale { get; init; } = 1f;
}

public static class PortraitExtensions
{
    /// <summary>Shows an athlete in a frame as a picture that does not move.</summary>
    public static void Show(this FigureView frame, FigureLook portrait, AlignmentParameters alignment)
    {
        (frame.Picture, frame.Stance) = (portrait, new FigureStance(default, alignment.Scale, alignment.Rotation));
        frame.Rect.Shift = alignment.Position;
    }
}
