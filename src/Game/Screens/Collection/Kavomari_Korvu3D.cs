/*
 * Builds and shows the model of a single resident. AddTo creates the controller with its model
 * hidden, and it must run before Refresh. Refresh hides the old model, waits for the trait meshes,
 * then builds, scales and reveals the new one. Meanwhile requestedLook holds the latest request,
 * which IsReady checks against the model's active state.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.Screens.Collection;

/// <summary>The 3D model of the Korvu in one room of the player's house.</summary>
public sealed class Kavomari_Korvu3D : Component, IHasLoadingState
{
    KorvuController korvuController = null!;
    Korvu_LocalData? requestedLook;

    public bool IsReady => requestedLook is null || korvuController.Object.IsActiveSelf;

    internal static Kavomari_Korvu3D AddTo(SceneObject row, Vector3 position)
    {
        var roomObject = new SceneObject("Place", row) { LocalPosition = position, LocalAngles = new(0, 180 - 12, 0) };
        return roomObject.Add<Kavomari_Korvu3D>(view =>
        {
            view.korvuController = KorvuModel.CreateTemplate(KorvuAreas.Armory, KorvuLayerMasks.KorvuRender)
                .Instantiate<KorvuController>(roomObject);
            view.korvuController.Object.SetActive(false);
        });
    }

    /// <param name="korvuLocalData">Null for an empty room.</param>
    public async Task Refresh(Korvu_LocalData? korvuLocalData)
    {
        requestedLook = korvuLocalData;
        var (model, builder) = (korvuController.Object, korvuController.KorvuBuilderManager);
        if (korvuLocalData is not null && builder.currentKorvuAssigned == korvuLocalData)
        {
            model.SetActive(true);
            return;
        }
        model.SetActive(false);
        if (korvuLocalData is null)
            return;
        await TraitMeshes.PrepareFor(korvuLocalData);
        // Another Refresh may have run during the await. Only a call whose look is still the
        // requested one may build, or a slow earlier load would replace the newer resident.
        if (!this.IsAlive() || requestedLook != korvuLocalData)
            return;
        builder.BuildFullKorvu(korvuLocalData, force: false);
        korvuController.ScaleToHeight(Kavomari_Korvu3DRow.MaxKorvuHeight, maxScale: 1.35f);
        model.SetActive(true);
    }
}
