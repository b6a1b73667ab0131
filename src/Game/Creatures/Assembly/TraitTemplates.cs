using Korvu.Engine.Storage;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Registers the templates of all traits as assets.</summary>
public static class TraitTemplates
{
    static readonly Dictionary<string, string> FurShaderKeywords = new()
    {
        ["Golden"] = "SHIMMER", ["Lava"] = "EMBERS", ["Galaxy"] = "TWINKLE",
    };

    /// <summary>The animated expressions of some eyes and mouths.</summary>
    static readonly Dictionary<string, KorvuTraitAnimationOverlays> Expressions = new()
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

    /// <summary>Traits that cover the forehead and hide its tuft of hair.</summary>
    static readonly HashSet<string> TraitsOverForehead = ["Headband", "Beanie", "FlowerCrown", "PotLid", "PropellerCap",
        "JesterHat", "GraduateCap", "FeatherCap", "ThirdEye"];

    public static void Register()
    {
        foreach (var (category, values) in TraitMeshes.ValuesByCategory)
            foreach (var value in values)
            {
                var template = new Template(value, root => Build(root, category, value));
                Resources.Register(KorvuBuilderController.path + category + "/" + value, () => template);
            }
    }

    static void Build(SceneObject root, string category, string value)
    {
        var elements = new List<KorvuTraitBuilderBase?>();
        var mesh = TraitMeshes.Get(category, value);
        if (category == AttributeTraits.Fur)
            AddMeshSwap(KorvuRenders.Body);
        else if (category == AttributeTraits.Eyes)
            AddMeshSwap(KorvuRenders.Eyes);
        else
            root.Add<SkinnedMeshRenderer>(
                renderer => (renderer.Mesh, renderer.Material, renderer.Order) = (mesh, KorvuMaterials.Wearables, 1));

        if (TraitsOverForehead.Contains(value))
            elements.Add(root.Add<KorvuTraitBuilder_HiddenTuft>());
        if (TraitEffects.AddTo(root, value) is { } effect)
            elements.Add(effect);
        if (FurShaderKeywords.TryGetValue(value, out var keyword))
            elements.Add(root.Add<KorvuTraitBuilder_Makeup>(makeup => makeup.allEnabledMaterialProperties = [keyword]));
        if (Expressions.TryGetValue(value, out var expression))
            elements.Add(root.Add<KorvuTraitBuilder_TraitAnimationOverlay>(
                overlay => overlay.AnimationOverlay = expression));
        root.Add<KorvuTraitBuilderManager>(manager => manager.allTraitElements = elements);

        void AddMeshSwap(KorvuRenders group) =>
            elements.Add(root.Add<KorvuTraitBuilder_MeshSwap>(swap => (swap.ren, swap.newMesh) = (group, mesh)));
    }
}
