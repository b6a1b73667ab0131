using Korvu.Engine.Storage;
using Korvu.Game.Audio;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Adds the six traits of a look to the base model.</summary>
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

    readonly List<(MeshRenderer Renderer, Mesh? Mesh, Material? Material)> bareParts = [];

    /// <summary>Builds the whole creature. If it already has this look, it is only rebuilt if forced.</summary>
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
            LoadTrait(category, value);
        if (korvuAudio is not null)
        {
            korvuAudio.equippedItems = [.. traits.Select(trait => trait.Value)];
            korvuAudio.UpdateItems();
        }
        BindAndSetLayer();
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
        LoadTrait(category, look.GetUniqueTraitName(category));
        BindAndSetLayer();
    }

    public void CleanUp()
    {
        foreach (var trait in korvuTraitObjects)
            trait.RemoveTrait();
        korvuTraitObjects = [];
        // Traits also change the body itself, so it has to be restored before the next look.
        foreach (var (renderer, mesh, material) in bareParts)
            (renderer.Mesh, renderer.Material) = (mesh, material);
        Object.SetLayer((int)maskID);
    }

    protected override void OnCreate() => RememberBareModel();

    void RememberBareModel()
    {
        if (bareParts.Count == 0)
            bareParts.AddRange((controller.GetKorvuRenderData(KorvuRenders.All) ?? [])
                .Select(renderer => (renderer, renderer.Mesh, renderer.Material)));
    }

    void LoadTrait(string category, string value)
    {
        RememberBareModel();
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

    void BindAndSetLayer()
    {
        accessoryBinder.SetRootBone();
        Object.SetLayer((int)maskID);
    }
}
