namespace Korvu.Game.PlayerData;

/// <summary>
/// Shows the player's creature or a placeholder: moving on a canvas, or as a still picture in the 3D scene. Idle:
/// screens show creatures with <c>CreaturePicture</c> and <c>CreatureFace</c>.
/// </summary>
public class KorvuTexture : Component
{
    public bool isPlayer, isSprite;

    public RenderTexture? renderTexture { get; private set; }

    protected override void Start() => Show().Forget();

    async Task Show()
    {
        var studio = KorvuRenderer3D.Instance;
        renderTexture = await (isPlayer ? studio.GetPlayerKorvu(isStatic: false)
            : studio.GetPlaceholderKorvu(isStatic: false));
        if (isSprite)
            // The texture is empty before the camera has drawn a frame.
            await World.MainThread.NextFrame();
        if (!this.IsAlive() || renderTexture is null)
            return;
        if (isSprite)
            Get<MeshRenderer>()!.Material!.MainTexture = Copy(renderTexture);
        else
            Get<RawImage>()!.Texture = renderTexture;
    }

    static Texture Copy(RenderTexture living)
    {
        using var picture = living.Read();
        var still = new Texture("Still Korvu", living.Width, living.Height);
        still.SetPixels(picture.GetPixelSpan());
        return still;
    }
}
