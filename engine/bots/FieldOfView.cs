namespace Engine.Bots;

public enum ActionFieldOfViewType
{
    None = 0,
    Narrow = 1,
    Normal = 2,
    Open = 3,
    Wide = 4,
}

public static class FieldOfView
{
    /// <summary>The cosine that the facing and the way to a seen point must exceed.</summary>
    public static readonly IReadOnlyDictionary<ActionFieldOfViewType, float> Cos = new Dictionary<ActionFieldOfViewType, float>
    {
        [ActionFieldOfViewType.Narrow] = 0.9848f,
        [ActionFieldOfViewType.Normal] = 0.9063f,
        [ActionFieldOfViewType.Open] = 0.7071f,
        [ActionFieldOfViewType.Wide] = 0,
        [ActionFieldOfViewType.None] = -1,
    };
}
