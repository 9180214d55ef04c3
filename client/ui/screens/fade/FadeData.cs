using Client.Core.Records;

namespace Client.Ui.Screens.Fade;

public sealed class FadeData : BaseDataRecord
{
    public const string FadeRoot = "FadeRoot";
    public const string OldPicture = "OldPicture";

    public override string GetJSONName() => "fadeModule";
}
