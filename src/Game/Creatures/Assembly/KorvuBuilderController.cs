using Korvu.Engine.Storage;
using Korvu.Game.Audio;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Gives the base model of a creature its six traits, such as fur, eyes and clothes.</summary>
public sealed class KorvuBuilderController : Component
{
    public const string path = "AllKorvuTraits/";

    public KorvuController controller = null!;
    public AccessoryBinder accessoryBinder = null!;
    public KorvuLayerMasks maskID;
    public SceneObject parentModel = null!;
    public Korvu_LocalData? currentKorvuAssigned;
    public List<KorvuTraitBuilderManager> korvuTraitObjects = [];
    public Au_KorvuID? korvuAudio;

    readonly List<(MeshRenderer Renderer, Mesh? Mesh, Material? Material)> originalMeshes = [];

    /// <summary>Adds all traits. A creature that already has this look is only rebuilt if forced.</summary>
    public void BuildFullKorvu(Korvu_LocalData look, bool force)
    {
        if (look == currentKorvuAssigned && !force)
            return;
        currentKorvuAssigned = look;
        CleanUp();
        korvuAudio = Get<Au_KorvuID>();
        var traits = AttributeTraits.attributes.Select(category =>
            (Category: category, Value: look.GetUniqueTraitName(category))).ToList();
        foreach (var (category, value) in traits)
            AddTrait(category, value);
        if (korvuAudio is not null)
        {
            korvuAudio.equippedItems = [.. traits.Select(trait => trait.Value)];
            korvuAudio.UpdateItems();
        }
        BindMeshesAndSetLayer();
    }

    public void RebuildKorvu()
    {
        if (currentKorvuAssigned is { } look)
            BuildFullKorvu(look, force: true);
    }

    /// <summary>Adds a single trait, for example when traits are revealed one by one.</summary>
    public void BuildKorvuIndividually(Korvu_LocalData look, string category)
    {
        currentKorvuAssigned = look;
        AddTrait(category, look.GetUniqueTraitName(category));
        BindMeshesAndSetLayer();
    }

    public void CleanUp()
    {
        foreach (var trait in korvuTraitObjects)
            trait.RemoveTrait();
        korvuTraitObjects = [];
        // Traits also replace meshes and materials of the base model.
        foreach (var (renderer, mesh, material) in originalMeshes)
            (renderer.Mesh, renderer.Material) = (mesh, material);
        Object.SetLayer((int)maskID);
    }

    protected override void OnCreate() => SaveOriginalMeshes();

    void SaveOriginalMeshes()
    {
        if (originalMeshes.Count == 0)
            originalMeshes.AddRange((controller.GetKorvuRenderData(KorvuRenders.All) ?? [])
                .Select(renderer => (renderer, renderer.Mesh, renderer.Material)));
    }

    void AddTrait(string category, string value)
    {
        SaveOriginalMeshes();
        if (value == "")
            return;
        if (Resources.Load<Template>(path + category + "/" + value) is not { } template)
        {
            Log.Warning($"No creature can wear '{value}' as {category}.");
            return;
        }
        var trait = template.Instantiate<KorvuTraitBuilderManager>(parentModel);
        trait.Object.SetLayer(Object.Layer);
        trait.BuildTrait(this);
        korvuTraitObjects.Add(trait);
    }

    void BindMeshesAndSetLayer()
    {
        accessoryBinder.SetRootBone();
        Object.SetLayer((int)maskID);
    }
}
