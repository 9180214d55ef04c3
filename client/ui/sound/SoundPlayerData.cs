/*
 * Names the sound player's data record and its scene object.
 */
using Client.Core.Records;

namespace Client.Ui.Sound;

public sealed class SoundPlayerData : BaseDataRecord
{
    public const string PlayerPath = "Sound Player";

    public override string GetJSONName() => "SoundPlayer";
}
