/*
 * Puts a Korvu and a camera under one root, where RT_KorvuRender3D gets the camera, the builder
 * and the animator. The starting state None leaves the animator without a trigger.
 */
namespace Korvu.Game.Creatures;

/// <summary>A Korvu and a camera that draws only this Korvu into a texture.</summary>
public static class KorvuWithCamera
{
    public static Template Template { get; } = new("Korvu render", root =>
    {
        var korvu = KorvuModel.CreateTemplate(KorvuAreas.Armory, KorvuLayerMasks.KorvuRender,
            startingState: KorvuAnimationType.None)
            .Instantiate<KorvuController>(root);
        korvu.Object.LocalAngles = new(0, 180 - 18, 0);
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.86f, -7.1f), LocalAngles = new(2.2f, 0, 0),
        }.Add<Camera>();
        camera.FieldOfView = 20;
        // Turns the layer number into a mask with one bit, as layer 3 would give 8. It must be the
        // layer passed to CreateTemplate, or the picture stays empty.
        camera.LayerMask = 1u << (int)KorvuLayerMasks.KorvuRender;
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
        root.Add<RT_KorvuRender3D>(rig => (rig.renderCamera, rig.korvuBuilderController, rig.animator) =
            (camera, korvu.KorvuBuilderManager, korvu.korvuAnimationController.animator!));
    });
}
