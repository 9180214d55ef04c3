using Client.Core.Records;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

public sealed class CameraData : BaseDataRecord
{
    public const string UICameraPath = "UI Camera";

    /// <summary>The lowest screen first.</summary>
    [JsonProperty("screen_order", ItemConverterType = typeof(StringEnumConverter), ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ScreenRenderOrderTag>? ScreenOrder { get; private set; }

    public CameraForUI? UICamera { get; set; }

    public Camera Camera { get; set; } = null!;

    public override string GetJSONName() => "camera";
}
