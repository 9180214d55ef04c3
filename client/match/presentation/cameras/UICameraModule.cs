using Client.Core;
using Client.Match.Presentation.Cameras.Views;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

[RegisteredAs<IUICameraModule>]
public sealed class UICameraModule(BaseClient client) : BaseModule<CameraData>(client), IUICameraModule, ICameraModuleInternal
{
    public Camera Camera => _moduleData.Camera;

    public Camera UICamera => _moduleData.UICamera!.Camera;

    public override void OnInit()
    {
        var main = _client.SceneObject.CreateChild("Main Camera");
        main.AddComponent<Camera>();
        var view = main.AddComponent<GBCameraModule>();
        view.Initialize(this);
        _moduleData.Camera = view.Camera;
    }

    public async Task InitializeUICamera()
    {
        _moduleData.UICamera = await _assetService.InstantiateAsset<CameraForUI>(CameraData.UICameraPath, _client.SceneObject);
        AddCameraToStack(UICamera);
        if (await _assetService.LoadAsset<ActionViewsDataSO>(CameraData.ActionViewsDataPath) is { } views)
        {
            _moduleData.SetActionViewDataDictionary(views);
        }
    }

    public async Task<TView> CreateScreen<TView>(string assetName, IModule module)
        where TView : Component, ISceneBehaviour
    {
        var view = await _assetService.InstantiateAsset<TView>(assetName);
        SetOnUICamera(view.SceneObject);
        view.Initialize(module);
        return view;
    }

    public void SetOnUICamera(SceneObject root)
    {
        if (_moduleData.UICamera is { } camera)
        {
            var index = IndexFor(root, camera.UIRoot.SceneObject.Children);
            root.SetParent(camera.UIRoot.SceneObject, keepWorldPose: false);
            root.SiblingIndex = index;
        }
    }

    public void SetOnUICamera(Canvas canvas, SceneObject? root = null)
    {
        if (_moduleData.UICamera is { } camera)
        {
            (canvas.Mode, canvas.WorldCamera) = (CanvasMode.Camera, camera.Camera);
            (root ?? canvas.SceneObject).SetParent(camera.SceneObject);
        }
    }

    public void AddCameraToStack(Camera camera) => Broadcaster.Broadcast(new StackCameraOnTopEvent(camera));

    public void RemoveCameraFromStack(Camera camera) => Broadcaster.Broadcast(new RemoveCameraFromStackEvent(camera));

    private static ScreenRenderOrderTag TagOf(SceneObject root) =>
        root.GetComponent<RenderOrderTag>()?.OrderTag ?? ScreenRenderOrderTag.Default;

    /// <summary>Under the first screen that belongs as high or higher: the later of two equals lies below.</summary>
    private int IndexFor(SceneObject root, IReadOnlyList<SceneObject> screens)
    {
        if (_moduleData.ScreenOrder is { } order)
        {
            var place = order.IndexOf(TagOf(root));
            for (var i = 0; i < screens.Count; i++)
            {
                if (order.IndexOf(TagOf(screens[i])) >= place)
                {
                    return i;
                }
            }
        }

        return screens.Count;
    }
}
