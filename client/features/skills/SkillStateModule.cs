using System.Diagnostics.CodeAnalysis;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Timers;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Selection;

namespace Client.Features.Skills;

[RegisteredAs<ISkillStateModule>]
public sealed class SkillStateModule(BaseClient client)
    : BaseModule(client), ISkillStateModule, IMatchStateController, IMatchTimerController
{
    private const float ShortestMove = 0.75f;

    private readonly Dictionary<(string AthleteId, string SkillId), KORVUTimer> _timers = [];
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    private ActiveSkillHandler? _activeSkill;

    public override bool IsModuleEnabled => true;

    public void CreateTimer(string skillId)
    {
        if (_selection.SelectedActor is { } athlete
            && !_timers.ContainsKey((athlete.ID, skillId))
            && athlete.Skills.FirstOrDefault(skill => skill.Id == skillId) is { } skill)
        {
            Start(athlete.ID, skill);
        }
    }

    public bool TryGetSkillTimer(string skillId, [NotNullWhen(true)] out KORVUTimer? timer)
    {
        timer = null;

        // The engine alone knows all cooldowns. A timer tells their end a moment late.
        if (_selection.SelectedActor is not { } athlete || _match.GetCooldownLeft(athlete.ID, skillId) <= 0f)
        {
            return false;
        }

        // Somebody whom the engine led until now may have used his skills, too.
        CreateTimer(skillId);
        return _timers.TryGetValue((athlete.ID, skillId), out timer);
    }

    public void CreateActiveSkill(ActionViewData action)
    {
        var athlete = _selection.SelectedActor;
        var skill = athlete?.Skills.FirstOrDefault(skill => skill.Id == action.GPEAction?.ActionId);
        var level = _skills.GetSkillData(skill?.Id)?.Levels.GetValueOrDefault(skill!.Level);
        _activeSkill = new ActiveSkillHandler(action, level is { Duration: > 0f } ? level.Duration : ShortestMove, _client.Time);
    }

    public ActiveSkillHandler? GetActiveSkill() => _activeSkill;

    public void StopActiveSkill()
    {
        _activeSkill?.Stop();
        _activeSkill = null;
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchCutscene)
        {
            foreach (var timer in _timers.Values)
            {
                timer.StopTimer(complete: false);
            }

            _timers.Clear();
        }

        return Task.CompletedTask;
    }

    public void OnPaused()
    {
        foreach (var timer in _timers.Values)
        {
            timer.PauseTimer();
        }
    }

    public void OnPlayed()
    {
        foreach (var timer in _timers.Values)
        {
            timer.ResumeTimer();
        }
    }

    /// <summary>Counts with the engine, so that it ends when the skill is ready and not a moment earlier.</summary>
    private void Start(string athleteId, AthleteSkillData skill)
    {
        var timer = new KORVUTimer(_match.GetCooldown(skill.Id, skill.Level), _client.Time);
        timer.Subscribe(_ => Follow(), () => _timers.Remove((athleteId, skill.Id)));
        _timers.Add((athleteId, skill.Id), timer);
        Follow();

        void Follow() => timer.ElapsedTime = timer.Duration * (1f - _match.GetCooldownLeft(athleteId, skill.Id));
    }
}
