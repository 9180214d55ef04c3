namespace Client.Match.Actors.Ui;

/// <summary>Something on the screen that belongs to a place on the pitch.</summary>
internal interface IPitchMarker
{
    /// <summary>Called once a step, when athletes and camera have moved.</summary>
    void Follow();
}
