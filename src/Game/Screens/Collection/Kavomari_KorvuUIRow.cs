namespace Korvu.Game.Screens.Collection;

/// <summary>
/// Three rooms side by side, on one floor of the house where the player's creatures live. A single live picture in
/// front of the walls shows all creatures of the floor.
/// </summary>
public sealed class Kavomari_KorvuUIRow : Component
{
    public const int RoomsPerFloor = 3;

    const float Gap = 14;

    /// <summary>The distance from the middle of one room to the middle of the next.</summary>
    public static readonly float RoomDistance = Kavomari_KorvuUI.Size.X + Gap;

    /// <summary>The size of the live picture. It reaches from the name plates to the ceiling.</summary>
    public static readonly Vector2 PictureSize = new(RoomsPerFloor * RoomDistance - Gap, 286);

    readonly Kavomari_KorvuUI[] m_korvuUIItems = new Kavomari_KorvuUI[RoomsPerFloor];
    RawImage m_renderTextureImage = null!;

    internal static Kavomari_KorvuUIRow AddTo(SceneObject cell) => cell.Add<Kavomari_KorvuUIRow>(row =>
    {
        var walls = AddLayer("Walls");
        row.m_renderTextureImage = AddLayer("Residents").Add<RawImage>(static image => image.IsRaycastTarget = false);
        row.m_renderTextureImage.Area.Place(new(0.5f, 1), new(0, 0), PictureSize);
        var fronts = AddLayer("Fronts");
        for (var i = 0; i < RoomsPerFloor; i++)
            row.m_korvuUIItems[i] = Kavomari_KorvuUI.AddTo(AddRoom(walls, i), AddRoom(fronts, i));

        SceneObject AddLayer(string name)
        {
            var layer = cell.AddArea(name);
            layer.Fill();
            return layer.Object;
        }

        static SceneObject AddRoom(SceneObject layer, int index)
        {
            var room = layer.AddArea("Room");
            room.Place(new(0.5f), new((index - (RoomsPerFloor - 1) / 2f) * RoomDistance, 0), Kavomari_KorvuUI.Size);
            return room.Object;
        }
    });

    /// <summary>Sets the live picture of the creatures. If it is null, each room shows a still portrait.</summary>
    public void Init(RenderTexture? renderTexture)
    {
        m_renderTextureImage.Texture = renderTexture;
        m_renderTextureImage.Object.SetActive(renderTexture is not null);
    }

    public void Refresh(int korvuRowIndex, SimpleKorvuItem? korvuItem, bool isLocked,
        Action<SimpleKorvuItem> onKorvuSelectedAction) =>
        m_korvuUIItems[korvuRowIndex]
            .Refresh(korvuItem, isLocked, onKorvuSelectedAction,
                hasPortrait: !m_renderTextureImage.Object.IsActiveSelf);

    public void Hide(int korvuRowIndex) => m_korvuUIItems[korvuRowIndex].Hide();
}
