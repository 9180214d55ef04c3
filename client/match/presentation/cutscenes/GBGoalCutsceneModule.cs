using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Where scorers celebrate.</summary>
public sealed class GBGoalCutsceneModule : GBCutsceneStage<IGoalCutsceneModuleInternal>
{
    [ViewPart]
    private readonly Label _actorName = null!;

    [ViewPart]
    private readonly SceneObject _actorLevel = null!;

    [ViewPart]
    private readonly Label _goalText = null!;

    public void SetScorer(string name, int level, string text)
    {
        _actorLevel.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"{level}";
        (_actorName.Text, _goalText.Text) = (name, text);
    }
}
