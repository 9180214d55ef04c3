using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

public interface ICameraProvider
{
    /// <summary>Shows the world.</summary>
    Camera Camera { get; }

    /// <summary>Shows the interface over it.</summary>
    Camera UICamera { get; }
}

/// <summary>Owns the two cameras that every screen of the game uses.</summary>
public interface IUICameraModule : ICameraProvider
{
    /// <summary>Called once while the game starts.</summary>
    Task InitializeUICamera();

    /// <summary>Creates a module's view and puts it among the screens, as <see cref="SetOnUICamera(SceneObject)"/> does.</summary>
    Task<TView> CreateScreen<TView>(string assetName, IModule module)
        where TView : Component, ISceneBehaviour;

    /// <summary>Puts a screen among the others, in the order of its <see cref="RenderOrderTag"/>.</summary>
    void SetOnUICamera(SceneObject root);

    /// <summary>Lets the interface camera draw it.</summary>
    /// <param name="canvas">What is drawn.</param>
    /// <param name="root">What moves to the camera with it; without one, the canvas alone.</param>
    void SetOnUICamera(Canvas canvas, SceneObject? root = null);

    /// <summary>Draws a camera's picture over the world and over all cameras that were added before.</summary>
    void AddCameraToStack(Camera camera);

    void RemoveCameraFromStack(Camera camera);
}

/// <summary>The main camera's object only listens.</summary>
public interface ICameraModuleInternal;
