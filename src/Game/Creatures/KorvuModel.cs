/*
 * Assembles the object tree of a Korvu when a template is instantiated. Build makes the bones
 * first, because the later steps look them up by name, then the renderers, and then the
 * components. KorvuController sits on the root, and the other components sit on the model below it
 * and are linked to each other here. Traits are not applied yet: the body is bare and the eyes
 * have no mesh until KorvuBuilderController is used.
 */
using Korvu.Engine.Animation;
using Korvu.Game.Audio;
using Korvu.Game.Creatures.Assembly;
using Korvu.Game.Creatures.Modelling;
using Korvu.Game.Creatures.Motions;

namespace Korvu.Game.Creatures;

/// <summary>
/// Builds the base model of a Korvu. <see cref="KorvuBuilderController"/> adds traits, such as fur, eyes and clothes.
/// </summary>
public static class KorvuModel
{
    /// <summary>The Korvu stands at the origin, faces the positive z direction and is 2.3 units high.</summary>
    public static Template CreateTemplate(KorvuAreas area, KorvuLayerMasks layer = KorvuLayerMasks.Default,
        KorvuAnimationType startingState = KorvuAnimationType.Idle) =>
            new("Korvu", root => Build(root, area, layer, startingState));

    static void Build(SceneObject root, KorvuAreas area, KorvuLayerMasks layer, KorvuAnimationType startingState)
    {
        var model = new SceneObject("Model", root);
        var rootBone = Anatomy.Rig.CreateBones(model);
        var skeleton = new Skeleton(rootBone);
        // The lids start hidden, at the same scale that KorvuFace uses for hidden features.
        foreach (var boneName in (ReadOnlySpan<string>)["RightLid", "LeftLid"])
            skeleton[boneName]!.LocalScale = new System.Numerics.Vector3(KorvuMotions.HiddenBoneScale);
        var bodyRenderer = AddRenderer("Body", TraitMeshes.BareBody, KorvuMaterials.Body);
        var eyesRenderer = AddRenderer("Eyes", mesh: null, KorvuMaterials.Eyes);

        var controller = root.Add<KorvuController>(korvu =>
        {
            korvu.korvuArea = area;
            korvu.allKorvuBoneData =
            [
                new(KorvuBones.Mouth, skeleton["Mouth"]!),
                new(KorvuBones.LeftEye, skeleton["LeftEye"]!), new(KorvuBones.RightEye, skeleton["RightEye"]!),
                new(KorvuBones.RightPaw, skeleton["RightPaw"]!), new(KorvuBones.LeftPaw, skeleton["LeftPaw"]!),
            ];
            // The mood renderer, which is added further down, belongs to no group, so a lookup of
            // All does not return it.
            korvu.allKorvuRendersData =
            [
                new(KorvuRenders.Body, [bodyRenderer]), new(KorvuRenders.Eyes, [eyesRenderer]),
                new(KorvuRenders.All, [bodyRenderer, eyesRenderer]),
            ];
        });
        var animator = model.Add<Animator>(component => component.Controller = KorvuMotions.Controller);
        model.Add<SpringBones>(springs =>
            springs.Bones = [.. KorvuMotions.SwingingBones.Select(name => skeleton[name]!)]);
        model.Add<Au_KorvuID>();
        var binder = model.Add<AccessoryBinder>(component => component.rootBone = rootBone);
        // Controller and builder refer to each other, so this link can be set only once both
        // exist.
        controller.KorvuBuilderManager = model.Add<KorvuBuilderController>(builder =>
            (builder.controller, builder.accessoryBinder, builder.maskID, builder.parentModel) =
                (controller, binder, layer, model));
        // KorvuAnimationController.OnEnable uses all three values, so they must be set before it
        // runs.
        controller.korvuAnimationController = model.Add<KorvuAnimationController>(animation =>
            (animation.controller, animation.animator, animation.startingState) =
                (controller, animator, startingState));
        model.Add<KorvuFace>(face =>
        {
            (face.builder, face.skeleton, face.eyes, face.brows, face.lips) =
                (controller.KorvuBuilderManager, skeleton, skeleton["Eyes"]!, skeleton["Brows"]!, skeleton["Lips"]!);
            (face.eyesRenderer, face.moodFaceRenderer) =
                (eyesRenderer, AddRenderer("Mood", mesh: null, KorvuMaterials.Eyes));
            // Matches the initial Mood.None of KorvuFace, whose setter ignores a value that is
            // already set.
            face.moodFaceRenderer.Object.SetActive(false);
        });
        model.Add<Dust>();
        // Needs the rootBone that was assigned when the binder was added.
        binder.SetRootBone();
        // Comes last so that it reaches the bones and renderers made above. Objects added later
        // must take over the layer themselves, as Dust does for its clouds.
        model.SetLayerWithChildren((int)layer);

        SkinnedMeshRenderer AddRenderer(string name, Mesh? mesh, Material material) =>
            new SceneObject(name, model)
                .Add<SkinnedMeshRenderer>(renderer => (renderer.Mesh, renderer.Material) = (mesh, material));
    }
}
