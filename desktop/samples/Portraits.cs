using Client.Features.Athletes;
using Scene;
using Scene.Animation;
using Scene.Assets;
using Scene.Rendering;
using Scene.Widgets;

namespace Sixaside.Samples;

/// <summary>Puts the game's first athletes into the figure frames of a view that nobody else fills.</summary>
internal static class Portraits
{
    private static readonly string[] Clips = ["Idle", "Celebrate", "IdleWithBall", "GkReady", "Idle"];

    public static void Fill(World world)
    {
        var clips = AssetStore.Shared.Need<ModelClips>("athlete").Clips;
        var looks = AssetStore.Shared.Need<AthleteCatalogSO>(AthleteCatalogSO.AssetName);
        var athletes = ShippedMatches.ReadAthletes().Starters;
        var index = 0;
        foreach (var view in world.All<FigureView>().Where(view => view.Figure is null).ToArray())
        {
            var athlete = world.Create($"portrait {index}");
            var clip = Clips[index % Clips.Length];
            var animator = athlete.AddComponent<Animator>();
            animator.Clips = clips;
            var pose = $"<animator name='portrait'><state name='{clip}' clip='{clip}'/></animator>";
            animator.Definition = new AnimatorReader(clips).Read("portrait", pose);
            athlete.AddComponent<Figure>().Look = looks.GetPortrait(athletes[index % athletes.Count]);
            view.Figure = athlete;
            index++;
        }
    }
}
