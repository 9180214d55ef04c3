namespace Sixaside.Figures;

/// <summary>A movement of a figure: a pose of all joints for each stored frame.</summary>
internal sealed record Clip(string Name, float Seconds, Pose[][] Frames)
{
    /// <summary>raylib resamples every clip to a frame in 17 ms, whatever the file's rate.</summary>
    public const float FrameSeconds = 0.017f;

    public void Sample(float time, bool loops, Span<Pose> into)
    {
        time = loops ? time - (MathF.Floor(time / Seconds) * Seconds) : Math.Clamp(time, 0f, Seconds);
        var last = Frames.Length - 1;
        var index = Math.Min((int)(time / FrameSeconds), last);

        // Past the last stored frame a loop closes onto its first; anything else holds.
        var isClosing = index == last;
        var from = Frames[index];
        var to = Frames[isClosing ? (loops ? 0 : last) : index + 1];
        var span = isClosing ? MathF.Max(Seconds - (last * FrameSeconds), 1e-4f) : FrameSeconds;
        var t = Math.Clamp((time - (index * FrameSeconds)) / span, 0f, 1f);
        for (var i = 0; i < into.Length; i++)
        {
            into[i] = Pose.Lerp(from[i], to[i], t);
        }
    }
}
