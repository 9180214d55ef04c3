namespace Scene.Animation;

public enum AnimatorParameterType
{
    /// <summary>A flag that the transition which asks for it also clears.</summary>
    Trigger,
    Bool,
    Float,
}

public sealed record AnimatorParameter(string Name, AnimatorParameterType Type, float Default = 0f);
