/*
 * On start, requests a continuously drawn texture of the player's Korvu or the placeholder, then
 * shows it on the same object: live in a RawImage, or as a one-time copy on a MeshRenderer if
 * isSprite is set.
 */
namespace Korvu.Game.PlayerData;

/// <summary>Shows a picture of a Korvu. Currently unused.</summary>
public class KorvuTexture : Component
{
    public bool isPlayer, isSprite;

    public RenderTexture? renderTexture { get; private set; }

    protected override void Start() => Show().Forget();

    async Task Show()
    {
        var renderer = KorvuRenderer3D.Instance;
        renderTexture = await (isPlayer ? renderer.GetPlayerKorvu(isStillPicture: false)
            : renderer.GetPlaceholderKorvu(isStillPicture: false));
        if (isSprite)
            // The camera must draw the texture before the sprite copies it.
            await World.MainThread.NextFrame();
        // The component may have been destroyed during the awaits above, so this check must come
        // after them.
        if (!this.IsAlive() || renderTexture is null)
            return;
        if (isSprite)
            Get<MeshRenderer>()!.Material!.MainTexture = Copy(renderTexture);
        else
            Get<RawImage>()!.Texture = renderTexture;
    }

    static Texture Copy(RenderTexture source)
    {
        using var picture = source.ReadPixels();
        var copy = new Texture("Still Korvu", source.Width, source.Height);
        copy.SetPixels(picture.GetPixelSpan());
        return copy;
    }
}
