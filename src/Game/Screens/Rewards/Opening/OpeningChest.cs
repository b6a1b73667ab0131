using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Portraits;

namespace Korvu.Game.Screens.Rewards.Opening;

/// <summary>A 3D model of a chest with a lid that opens.</summary>
sealed class OpeningChest : Component
{
    static readonly Material GlossyMaterial = CreateGlossyMaterial();

    MeshRenderer box = null!, lid = null!;

    ChestRarityEnum Rarity { get; set; }

    /// <summary>In degrees. The lid is closed at 0, and positive angles open it.</summary>
    public float LidAngle
    {
        set => lid.Object.LocalAngles = new(value, 0, 0);
    }

    public Task LoadingTask { get; private set; } = Task.CompletedTask;

    /// <summary>Adds an inactive chest. Its model is loaded when the chest becomes active.</summary>
    public static OpeningChest AddTo(SceneObject parent, ChestRarityEnum rarity) =>
        new SceneObject($"{rarity}", parent, active: false) { Layer = parent.Layer }.Add<OpeningChest>(chest =>
        {
            chest.Rarity = rarity;
            chest.box = AddPart("Box", default);
            chest.lid = AddPart("Lid", ChestModel.Hinge);

            MeshRenderer AddPart(string name, Vector3 position) =>
                new SceneObject(name, chest.Object)
                {
                    Layer = parent.Layer, LocalPosition = position,
                }.Add<MeshRenderer>(
                    part => part.Material = GlossyMaterial);
        });

    protected override void OnEnable() => (LoadingTask = LoadModel()).Forget();

    async Task LoadModel()
    {
        await ChestModel.PreloadAsync(Rarity);
        if (this.IsAlive())
            (box.Mesh, lid.Mesh) = (ChestModel.GetBox(Rarity), ChestModel.GetLid(Rarity));
    }

    static Material CreateGlossyMaterial()
    {
        var material = KorvuMaterials.Wearables.Clone();
        material.Set("_Gloss", 0.5f);
        return material;
    }
}
