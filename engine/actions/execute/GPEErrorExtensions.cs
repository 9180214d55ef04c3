using Engine.Board;

namespace Engine.Actions.Execute;

public static class GPEErrorExtensions
{
    /// <summary>Passes a failure on, unchanged, from a step with another kind of result.</summary>
    public static GPEResult<T> Pass<T>(this GPEError error) => GPEResult.Failure<T>(error.Code, error.Message);
}
