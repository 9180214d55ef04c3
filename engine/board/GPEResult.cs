/*
 * Hands an expected failure back as a value with a code and a message, so that the caller tests Ok
 * instead of catching an exception. Results come from Resolve and Failure, because the constructor
 * is internal.
 */
using System.Diagnostics.CodeAnalysis;

namespace Engine.Board;

public enum GPEErrorCode
{
    NotFound = 0,
    OutOfRange = 1,
    NotAllowed = 2,
    CantFindBallHolder = 3,
    ChallengeNotFound = 4,
    TypeNotMatch = 5,
    ActionOnCooldown = 6,
}

public sealed record GPEError(GPEErrorCode Code, string Message);

/// <summary>The answer of the engine: a value, or why there is none.</summary>
public sealed class GPEResult<T>
{
    internal GPEResult(bool ok, T? value, GPEError? error) => (Ok, Value, Error) = (ok, value, error);

    /// <summary>
    /// Once Ok is tested, null analysis accepts Value on success and Error on failure without a
    /// further check.
    /// </summary>
    [MemberNotNullWhen(true, nameof(Value))]
    [MemberNotNullWhen(false, nameof(Error))]
    public bool Ok { get; }

    public T? Value { get; }

    public GPEError? Error { get; }
}

/// <summary>Makes results.</summary>
public static class GPEResult
{
    public static GPEResult<T> Resolve<T>(T value) => new(ok: true, value, error: null);

    public static GPEResult<T> Failure<T>(GPEErrorCode code, string message) => new(ok: false, default, new GPEError(code, message));
}
