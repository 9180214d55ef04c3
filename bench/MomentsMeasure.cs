using System.Numerics;
using Bench.Matches;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Raylib_cs;
using Scene.Assets;
using Scene.Time;
using Sixaside.Graphics;
using Sixaside.Window;

namespace Bench;

/// <summary>Draws what athletes do in a match as film strips: what looks wrong is seen sooner than it is met in play.</summary>
internal sealed class MomentsMeasure : IMeasure
{
    private const int MostSteps = 300 * SceneClock.StepsPerSecond;
    private const int Columns = 4;
    private const int Pictures = 16;

    private static readonly Vector2 Window = new(1280f, 720f);
    private static readonly Vector2 Part = new(480f, 360f);

    public string Name => "moments";

    public string Description =>
        "film strips of a match: --of receive, tackle, slide, press, save, beaten, intercept or end (whole: all of the picture; --every 5 steps)";

    public object? Run(BenchOptions options)
    {
        var kind = options.Text("of") ?? "tackle";
        var folder = Directory.CreateDirectory(options.Text("folder") ?? "moments").FullName;
        var (count, every, isWhole) = (options.Count(6), options.Number("every", 5), options.Words.Contains("whole"));
        using var window = new GameWindow(smoothEdges: true) { WaitsForDisplay = false };
        using var match = new ClientMatch(new MatchTerms(options.Seed, AwaySkills: 6), isPlayedByUser: false);
        var world = match.Game.World;
        world.Screen.Resize((int)Window.X, (int)Window.Y);
        var frame = new Frame(world, AssetStore.Shared.Root);
        var moments = new List<Moment>();
        var busy = new HashSet<string>();
        var isSeen = false;
        for (var step = 0; step < MostSteps && !isSeen && !match.IsIn(MatchState.MatchCompleted); step++)
        {
            world.Step();
            frame.Record();
            foreach (var athlete in world.All<GBMatchAthleteActor>())
            {
                if (KindOf(athlete) != kind)
                {
                    busy.Remove(athlete.ID);
                }
                else if (busy.Add(athlete.ID) && moments.Count < count)
                {
                    moments.Add(new Moment(athlete.ID, Path.Combine(folder, $"{kind}-{options.Seed}-{step}.png")));
                }
            }

            // Also when nobody looks: the game waits for some of its pictures.
            if (step % every == 0)
            {
                frame.Draw(new Stage(Vector2.Zero, Window), part: 1f);
                foreach (var moment in moments.Where(moment => moment.Strip.Count < Pictures))
                {
                    moment.Strip.Add(isWhole ? TakeAll() : Take(match, moment.Athlete));
                }

                isSeen = moments.Count == count && moments.TrueForAll(moment => moment.Strip.Count == Pictures);
            }
        }

        moments.ForEach(Write);
        return null;
    }

    private static string? KindOf(GBMatchAthleteActor athlete) => athlete.CurrentState?.State switch
    {
        ActionState.ReceivePass when athlete.Animator.IsIn("MeetBall") => "receive",
        ActionState.Tackle => "tackle",
        ActionState.SlidingTackle => "slide",
        ActionState.Steal => "press",
        ActionState.Intercept => "intercept",
        ActionState.GKSave => athlete.GetState<IGKSaveExternalState>()?.DesiredOutcome == ExecuteActionOutcome.Miss ? "beaten" : "save",
        ActionState.MatchEnd => "end",
        _ => null,
    };

    private static Image TakeAll()
    {
        var picture = Raylib.LoadImageFromScreen();
        Raylib.ImageResize(ref picture, (int)Part.X, (int)(Part.X * Window.Y / Window.X));
        return picture;
    }

    /// <summary>The part of the picture around somebody.</summary>
    private static Image Take(ClientMatch match, string athlete)
    {
        var actors = (IMatchActorsModuleInternal)match.Module<IMatchActorsModule>();
        var seen = match.Module<IUICameraModule>().Camera.WorldToScreen(actors.GetPositionData(athlete).Position);
        var corner = Vector2.Clamp(new Vector2(seen.X, Window.Y - seen.Y) - (Part / 2f), Vector2.Zero, Window - Part);
        var picture = Raylib.LoadImageFromScreen();
        Raylib.ImageCrop(ref picture, new Rectangle(corner, Part));
        return picture;
    }

    private static void Write(Moment moment)
    {
        var (width, height) = (moment.Strip[0].Width, moment.Strip[0].Height);
        var sheet = Raylib.GenImageColor(Columns * width, Pictures / Columns * height, Color.Black);
        foreach (var (i, picture) in moment.Strip.Index())
        {
            var place = new Rectangle(i % Columns * width, i / Columns * height, width, height);
            Raylib.ImageDraw(ref sheet, picture, new Rectangle(0f, 0f, width, height), place, Color.White);
            Raylib.UnloadImage(picture);
        }

        SaveTextureToFileUtility.SaveImageToFile(sheet, moment.Path);
        Raylib.UnloadImage(sheet);
        Console.WriteLine(moment.Path);
    }

    private sealed record Moment(string Athlete, string Path)
    {
        public List<Image> Strip { get; } = [];
    }
}
