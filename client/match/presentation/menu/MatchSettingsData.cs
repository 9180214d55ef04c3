using Client.Core.Records;
using Client.Ui.Widgets;
using Newtonsoft.Json;

namespace Client.Match.Presentation.Menu;

public sealed class MatchSettingsData : BaseDataRecord
{
    public const string MatchSettingsAssetName = "InGameSettingsMenu";
    public const string MissionProgressAssetName = "mission_current_progress";

    /// <summary>Whether a match may be left; the server decides.</summary>
    [JsonProperty("returnButton")]
    public MatchSettingsButton? ReturnButton { get; private set; }

    public bool IsAttemptingToExit { get; set; }

    public override string GetJSONName() => "matchSettings";
}

public sealed record MatchSettingsButton(string? Asset, string? Type, bool IsVisible);

/// <param name="IsReturnToLobbyButtonVisible">Whether this match may be left.</param>
public sealed record SetupMatchSettingsComponentsEvent(bool IsReturnToLobbyButtonVisible);

/// <param name="MissionProgression">The pattern for all that tell of a mission.</param>
public sealed record InitSettingsMissionProgression(FlexWidget MissionProgression);

public sealed record InGameSettingsShowEvent(bool IsVisible);

public sealed record SetMenuButtonVisibilityEvent(bool IsVisible);

public sealed record SetHelpVisibilityEvent(bool Visible);

/// <summary>The frame that blinks around the help button.</summary>
public sealed record SetHelpButtonBlinkVisibilityEvent(bool IsVisible);

/// <summary>What the menu's sliders are to show.</summary>
public sealed record InitSoundVolumesEvent(float MusicVolume, float SFXVolume);

/// <param name="Duration">In seconds.</param>
public sealed record ShowHelpHintEvent(float Duration);
