/*
 * Sets up a creature in front of its own camera and hands both to RT_KorvuRender3D. The clear
 * background colours leave the area around the creature transparent.
 */
namespace Korvu.Game.Creatures;

/// <summary>A creature and a camera that sees nothing else, for creating portraits.</summary>
public static class KorvuRenderRig
{
    public static Template Template { get; } = new("Korvu render", root =>
    {
        var creature = KorvuModel.CreateTemplate(KorvuAreas.Armory, KorvuLayerMasks.KorvuRender,
            KorvuAnimationType.None)
            .Instantiate<KorvuController>(root);
        // The model faces positive z and the camera stands at negative z, so 180 degrees turn it
        // to the camera and 18 less show it slightly from the side.
        creature.Object.LocalAngles = new(0, 180 - 18, 0);
        var camera = new SceneObject("Camera", root)
        {
            LocalPosition = new(0, 1.86f, -7.1f), LocalAngles = new(2.2f, 0, 0),
        }.Add<Camera>();
        camera.FieldOfView = 20;
        camera.LayerMask = 1u << (int)KorvuLayerMasks.KorvuRender;
        (camera.TopColor, camera.BottomColor) = (Color.Clear, Color.Clear);
        root.Add<RT_KorvuRender3D>(rig => (rig.renderCamera, rig.korvuBuilderController, rig.animator) =
            (camera, creature.KorvuBuilderManager, creature.korvuAnimationController.animator!));
    });
}
