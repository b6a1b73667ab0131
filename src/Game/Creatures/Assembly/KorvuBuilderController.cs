/*
 * Dresses a Korvu by instantiating one template per trait category under parentModel and letting
 * its elements change the base model. A full build first returns to the bare model through
 * CleanUp, then adds the traits, updates the audio and finally binds the meshes.
 * BuildKorvuIndividually adds a single trait to whatever is worn. Both depend on originalMeshes,
 * which must be filled before the first trait swaps a mesh or material.
 */
using Korvu.Engine.Storage;
using Korvu.Game.Audio;

namespace Korvu.Game.Creatures.Assembly;

/// <summary>Gives the base model of a Korvu its traits, such as fur, eyes and clothes.</summary>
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

    public void BuildFullKorvu(Korvu_LocalData look, bool force)
    {
        // An unchanged look costs nothing, which is why RebuildKorvu has to pass force.
        if (look == currentKorvuAssigned && !force)
            return;
        currentKorvuAssigned = look;
        CleanUp();
        korvuAudio = Get<Au_KorvuID>();
        var traits = AttributeTraits.attributes.Select(category =>
            (Category: category, Name: look.GetUniqueTraitName(category))).ToList();
        foreach (var (category, traitName) in traits)
            AddTrait(category, traitName);
        if (korvuAudio is not null)
        {
            korvuAudio.equippedItems = [.. traits.Select(trait => trait.Name)];
            korvuAudio.UpdateItems();
        }
        BindMeshesAndSetLayer();
    }

    public void RebuildKorvu()
    {
        if (currentKorvuAssigned is { } look)
            BuildFullKorvu(look, force: true);
    }

    /// <summary>
    /// Nothing is removed first, so traits already worn stay, and korvuAudio keeps its list of
    /// items.
    /// </summary>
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
        // Mesh and material swaps have no CleanUp of their own and rely on this step to undo them.
        foreach (var (renderer, mesh, material) in originalMeshes)
            (renderer.Mesh, renderer.Material) = (mesh, material);
        Object.SetLayerWithChildren((int)maskID);
    }

    protected override void OnCreate() => SaveOriginalMeshes();

    void SaveOriginalMeshes()
    {
        // Saves only once, because a later call would record swapped meshes as originals. If no
        // renderers were found, the next call tries again.
        if (originalMeshes.Count == 0)
            originalMeshes.AddRange((controller.GetKorvuRenderData(KorvuRenders.All) ?? [])
                .Select(renderer => (renderer, renderer.Mesh, renderer.Material)));
    }

    void AddTrait(string category, string traitName)
    {
        // A trait can be added before OnCreate has run, so the originals are secured here too.
        SaveOriginalMeshes();
        if (traitName == "")
            return;
        if (Resources.Load<Template>(path + category + "/" + traitName) is not { } template)
        {
            Log.Warning($"No creature can wear '{traitName}' as {category}.");
            return;
        }
        var trait = template.Instantiate<KorvuTraitBuilderManager>(parentModel);
        trait.Object.SetLayerWithChildren(Object.Layer);
        trait.BuildTrait(this);
        korvuTraitObjects.Add(trait);
    }

    void BindMeshesAndSetLayer()
    {
        // Comes after the traits, since only meshes that already exist under this object can be
        // bound to the skeleton.
        accessoryBinder.SetRootBone();
        Object.SetLayerWithChildren((int)maskID);
    }
}
