/*
 * Register stores a template for each trait name in TraitMeshes, under the path from which
 * KorvuBuilderController loads it, so it has to run before a Korvu is dressed. Build assembles the
 * trait: a mesh or mesh swap, then the optional elements that the tables here and TraitEffects
 * assign to its name. The manager receives these elements and later sets them up in list order.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Creatures.Assembly;

public static class TraitTemplates
{
    static readonly Dictionary<string, string> ShaderKeywordsByFur = new()
    {
        ["Golden"] = "SHIMMER", ["Lava"] = "EMBERS", ["Galaxy"] = "TWINKLE",
    };

    static readonly Dictionary<string, KorvuTraitAnimationOverlays> AnimationOverlaysByTrait = new()
    {
        ["Crossed"] = KorvuTraitAnimationOverlays.CrossEyed,
        ["Puppy"] = KorvuTraitAnimationOverlays.LookUp,
        ["Wink"] = KorvuTraitAnimationOverlays.Wink,
        ["Smirk"] = KorvuTraitAnimationOverlays.Smirk,
        ["Growl"] = KorvuTraitAnimationOverlays.Growl,
        ["TongueOut"] = KorvuTraitAnimationOverlays.TongueOut,
        ["Pout"] = KorvuTraitAnimationOverlays.ClosedMouth,
        ["Grin"] = KorvuTraitAnimationOverlays.Classic,
    };

    /// <summary>
    /// Looked up by name alone, whatever the category, like the two tables above.
    /// </summary>
    static readonly HashSet<string> TraitsHidingForeheadTuft = ["Headband", "Beanie", "FlowerCrown", "PotLid",
        "PropellerCap", "JesterHat", "GraduateCap", "FeatherCap", "ThirdEye"];

    public static void Register()
    {
        foreach (var (category, traitNames) in TraitMeshes.TraitNamesByCategory)
            foreach (var traitName in traitNames)
            {
                var template = new Template(traitName, root => Build(root, category, traitName));
                // Category and name must be joined just as in AddTrait, or the trait is skipped
                // there with a warning.
                Resources.Register(KorvuBuilderController.path + category + "/" + traitName, () => template);
            }
    }

    static void Build(SceneObject root, string category, string traitName)
    {
        var elements = new List<KorvuTraitBuilderBase?>();
        var mesh = TraitMeshes.Get(category, traitName);
        // Fur and eyes replace a mesh the Korvu already has. Other traits bring a skinned mesh of
        // their own, which AccessoryBinder later ties to the skeleton.
        if (category == AttributeTraits.Fur)
            AddMeshSwap(KorvuRenders.Body);
        else if (category == AttributeTraits.Eyes)
            AddMeshSwap(KorvuRenders.Eyes);
        else
            root.Add<SkinnedMeshRenderer>(
                renderer => (renderer.Mesh, renderer.Material, renderer.Order) = (mesh, KorvuMaterials.Wearables, 1));

        if (TraitsHidingForeheadTuft.Contains(traitName))
            elements.Add(root.Add<KorvuTraitBuilder_HiddenTuft>());
        // Must come before the makeup. For "Golden", the effect sets the gold material, then the
        // makeup copies it and turns on SHIMMER; in reverse order, the swap would discard that
        // copy and its keyword.
        if (TraitEffects.AddTo(root, traitName) is { } effect)
            elements.Add(effect);
        if (ShaderKeywordsByFur.TryGetValue(traitName, out var keyword))
            elements.Add(root.Add<KorvuTraitBuilder_Makeup>(makeup => makeup.allEnabledMaterialProperties = [keyword]));
        // The overlay's animationActivation stays empty, which makes the expression permanent.
        if (AnimationOverlaysByTrait.TryGetValue(traitName, out var animationOverlay))
            elements.Add(root.Add<KorvuTraitBuilder_TraitAnimationOverlay>(
                overlay => overlay.AnimationOverlay = animationOverlay));
        // Added even if there are no elements, because the builder instantiates each trait by its
        // manager and removes it through it.
        root.Add<KorvuTraitBuilderManager>(manager => manager.allTraitElements = elements);

        void AddMeshSwap(KorvuRenders renderers) =>
            elements.Add(root.Add<KorvuTraitBuilder_MeshSwap>(swap => (swap.ren, swap.newMesh) = (renderers, mesh)));
    }
}
