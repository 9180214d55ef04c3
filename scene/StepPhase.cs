namespace Scene;

/// <summary>The places in a step where a system of the world does its work, in their order.</summary>
public enum StepPhase
{
    Input,
    Updates,
    Routines,
    Animators,
    LateUpdates,
    Layout,
}
