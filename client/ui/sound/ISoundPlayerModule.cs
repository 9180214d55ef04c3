namespace Client.Ui.Sound;

/// <summary>Plays every sound of the game.</summary>
public interface ISoundPlayerModule
{
    void Play(IDesignSound? soundDesign);

    /// <summary>Stops everything that plays the design's clip, except music on the stack.</summary>
    void Stop(IDesignSound? soundDesign);

    /// <summary>What plays this very design; none when it has ended, or is music on the stack.</summary>
    SoundPlayer? GetPlayer(IDesignSound? soundDesign);

    /// <summary>Fades the current track out underneath this one.</summary>
    void PlayMusic(IDesignSound? soundDesign);

    /// <summary>Ends a track; the one below it comes back.</summary>
    void EndMusic(IDesignSound? soundDesign);
}

/// <summary>Scene sounds only find the module.</summary>
public interface ISoundPlayerModuleInternal;
