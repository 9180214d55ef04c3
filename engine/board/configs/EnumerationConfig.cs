using System.Reflection;

namespace Engine.Board.Configs;

/// <summary>A closed set of named instances: the public constants of a subclass.</summary>
public abstract class EnumerationConfig(int enumIndex, string id) : IComparable
{
    public string Id { get; } = id;

    public int EnumIndex { get; } = enumIndex;

    public static bool operator ==(EnumerationConfig? left, EnumerationConfig? right) => Equals(left, right);

    public static bool operator !=(EnumerationConfig? left, EnumerationConfig? right) => !Equals(left, right);

    public static bool operator <(EnumerationConfig left, EnumerationConfig right) => left.CompareTo(right) < 0;

    public static bool operator >(EnumerationConfig left, EnumerationConfig right) => left.CompareTo(right) > 0;

    public static bool operator <=(EnumerationConfig left, EnumerationConfig right) => left.CompareTo(right) <= 0;

    public static bool operator >=(EnumerationConfig left, EnumerationConfig right) => left.CompareTo(right) >= 0;

    public static int AbsoluteDifference(EnumerationConfig first, EnumerationConfig second) =>
        Math.Abs(first.EnumIndex - second.EnumIndex);

    public static IEnumerable<T> GetAll<T>()
        where T : EnumerationConfig => typeof(T)
        .GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        .Select(f => f.GetValue(null))
        .OfType<T>();

    public static T? FromValue<T>(int value)
        where T : EnumerationConfig => GetAll<T>().FirstOrDefault(e => e.EnumIndex == value);

    public static T? FromDisplayName<T>(string displayName)
        where T : EnumerationConfig => GetAll<T>().FirstOrDefault(e => e.Id == displayName);

    public override bool Equals(object? obj) =>
        obj is EnumerationConfig other && other.GetType() == GetType() && other.EnumIndex == EnumIndex && other.Id == Id;

    public override int GetHashCode() => HashCode.Combine(EnumIndex, Id);

    public override string ToString() => Id;

    public virtual int CompareTo(object? obj) => EnumIndex.CompareTo(((EnumerationConfig)obj!).EnumIndex);
}
