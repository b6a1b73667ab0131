/*
 * Gives callers a Korvu's still picture by ID without making them wait: GetKorvuTexture starts the
 * drawing on the first request, and later calls find the texture once AddKorvuTexture has stored
 * it.
 */
namespace Korvu.Game.PlayerData;

public sealed partial class KorvuService
{
    readonly Dictionary<int, RenderTexture?> texturesByKorvuId = [];

    public void AddKorvuTexture(int korvuID, RenderTexture texture) => texturesByKorvuId[korvuID] = texture;

    /// <summary>Returns null until the texture has been drawn.</summary>
    public RenderTexture? GetKorvuTexture(int korvuID)
    {
        if (!texturesByKorvuId.ContainsKey(korvuID) && GetFullKorvuItemFromInventory(korvuID) is { } korvu)
        {
            // The null entry marks the drawing as started, so repeated calls don't start another.
            texturesByKorvuId[korvuID] = null;
            GenerateKorvuTexture(korvu).Forget();
        }
        return texturesByKorvuId.GetValueOrDefault(korvuID);
    }

    async Task GenerateKorvuTexture(FullKorvuItem korvu)
    {
        if (await KorvuRenderer3D.Instance.GetKorvu(korvu.localData, isStillPicture: true) is { } texture)
            AddKorvuTexture(korvu.playfabData.kavomariID, texture);
    }
}
