using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.Collection;

/// <summary>The 3D model of the creature in one room of the player's house.</summary>
public sealed class Kavomari_Korvu3D : Component, IAsyncPicture
{
    KorvuController korvuController = null!;
    Korvu_LocalData? targetAppearance;

    public bool IsPainted => targetAppearance is null || korvuController.Object.IsActiveSelf;

    internal static Kavomari_Korvu3D AddTo(SceneObject row, Vector3 position)
    {
        var spot = new SceneObject("Place", row) { LocalPosition = position, LocalAngles = new(0, 180 - 12, 0) };
        return spot.Add<Kavomari_Korvu3D>(view =>
        {
            view.korvuController = KorvuModel.CreateTemplate(KorvuAreas.Armory, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(spot);
            view.korvuController.Object.SetActive(false);
        });
    }

    /// <summary>Shows a creature as soon as its model is ready. Null stands for an empty room.</summary>
    public async Task Refresh(Korvu_LocalData? korvuLocalData)
    {
        targetAppearance = korvuLocalData;
        var (model, builder) = (korvuController.Object, korvuController.KorvuBuilderManager);
        if (korvuLocalData is not null && builder.currentKorvuAssigned == korvuLocalData)
        {
            model.SetActive(true);
            return;
        }
        model.SetActive(false);
        if (korvuLocalData is null)
            return;
        await TraitMeshes.CreateAll(korvuLocalData);
        if (!this.IsAlive() || targetAppearance != korvuLocalData)
            return;
        builder.BuildFullKorvu(korvuLocalData, force: false);
        korvuController.FitInto(Kavomari_Korvu3DRow.MaxCreatureHeight, maxScale: 1.35f);
        model.SetActive(true);
    }
}
