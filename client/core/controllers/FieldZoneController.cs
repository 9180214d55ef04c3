/*
 * Relays entering and leaving as two separate calls, zone first and athlete second; both are
 * strings, so the compiler cannot catch a swap. Who is where is not stored, so listeners keep
 * track themselves.
 */
namespace Client.Core.Controllers;

/// <summary>An athlete entered or left a zone of the pitch.</summary>
public interface IFieldZoneController
{
    void OnZoneEntered(string zoneId, string athleteId);

    void OnZoneLeft(string zoneId, string athleteId);
}

[RegisteredAs<IFieldZoneController>]
public sealed class FieldZoneController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IFieldZoneController>(modules), IFieldZoneController
{
    public void OnZoneEntered(string zoneId, string athleteId) => CallEach(module => module.OnZoneEntered(zoneId, athleteId));

    public void OnZoneLeft(string zoneId, string athleteId) => CallEach(module => module.OnZoneLeft(zoneId, athleteId));
}
