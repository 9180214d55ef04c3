namespace Scene.Animation;

/// <summary>What the game needs to know of a figure's clip; the pictures are the model's business.</summary>
/// <param name="Name">The clip's name in the model.</param>
/// <param name="Seconds">Its length.</param>
/// <param name="Loops">Whether its end meets its start.</param>
/// <param name="Contact">When foot or hand meets the ball.</param>
/// <param name="Speed">At how many units a second the feet do not slide; 0 for clips on the spot.</param>
public sealed record ClipInfo(string Name, float Seconds, bool Loops = false, float? Contact = null, float Speed = 0f);
