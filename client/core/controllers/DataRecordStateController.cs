/*
 * Relays the name of an updated record, not its data, to all listening modules alike, so a
 * listener compares the name to pick out its own records.
 */
namespace Client.Core.Controllers;

/// <summary>A record holds new data.</summary>
public interface IDataRecordStateController
{
    void OnDataRecordStateUpdated(string recordName);
}

[RegisteredAs<IDataRecordStateController>]
public sealed class DataRecordStateController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IDataRecordStateController>(modules), IDataRecordStateController
{
    public void OnDataRecordStateUpdated(string recordName) => CallEach(module => module.OnDataRecordStateUpdated(recordName));
}
