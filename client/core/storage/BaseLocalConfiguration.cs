using Client.Core.Records;

namespace Client.Core.Storage;

/// <summary>A configuration that may have others below it. Each kind goes by the name of its type.</summary>
public class BaseLocalConfiguration : BaseDataRecord
{
    public List<BaseLocalConfiguration> Children { get; } = [];

    public override string GetJSONName() => GetType().Name;
}
