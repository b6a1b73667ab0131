/*
 * Stacks three layers, "Walls", "Residents" and "Fronts", so that the floor's picture of its Korvu
 * lies between the back and the front part of each room. AddTo builds the layers and the rooms,
 * Init sets or clears the picture, and Refresh and Hide then fill or empty one room at a time.
 * Call Init before Refresh, because Refresh takes from the picture's active state whether a room
 * has to show a still portrait.
 */
namespace Korvu.Game.Screens.Collection;

/// <summary>One floor of the house where the player's Korvu live.</summary>
public sealed class Kavomari_KorvuUIRow : Component
{
    public const int RoomsPerFloor = 3;

    const float GapBetweenRooms = 14;

    public static readonly float DistanceBetweenRoomMiddles = Kavomari_KorvuUI.Size.X + GapBetweenRooms;

    /// <summary>
    /// Three rooms have just two gaps between them, so the gap that the third distance brings along
    /// is taken off again.
    /// </summary>
    public static readonly Vector2 ResidentsPictureSize = new(
        RoomsPerFloor * DistanceBetweenRoomMiddles - GapBetweenRooms, 286);

    readonly Kavomari_KorvuUI[] m_korvuUIItems = new Kavomari_KorvuUI[RoomsPerFloor];
    RawImage m_renderTextureImage = null!;

    internal static Kavomari_KorvuUIRow AddTo(SceneObject cell) => cell.Add<Kavomari_KorvuUIRow>(row =>
    {
        var backLayer = AddLayer("Walls");
        row.m_renderTextureImage = AddLayer("Residents").Add<RawImage>(static image => image.IsRaycastTarget = false);
        row.m_renderTextureImage.Area.Place(new(0.5f, 1), new(0, 0), ResidentsPictureSize);
        var frontLayer = AddLayer("Fronts");
        for (var i = 0; i < RoomsPerFloor; i++)
            row.m_korvuUIItems[i] = Kavomari_KorvuUI.AddTo(AddRoomArea(backLayer, i), AddRoomArea(frontLayer, i));

        SceneObject AddLayer(string name)
        {
            var layer = cell.AddArea(name);
            layer.Fill();
            return layer.Object;
        }

        static SceneObject AddRoomArea(SceneObject layer, int index)
        {
            var room = layer.AddArea("Room");
            // Counts from the middle room: indexes 0, 1 and 2 become -1, 0 and 1 times the
            // distance. Dividing by 2f keeps the half steps that an even number of rooms would
            // need.
            room.Place(new(0.5f), new((index - (RoomsPerFloor - 1) / 2f) * DistanceBetweenRoomMiddles, 0),
                Kavomari_KorvuUI.Size);
            return room.Object;
        }
    });

    /// <param name="renderTexture">The animated Korvu of the floor, or null for still portraits.</param>
    public void Init(RenderTexture? renderTexture)
    {
        m_renderTextureImage.Texture = renderTexture;
        m_renderTextureImage.Object.SetActive(renderTexture is not null);
    }

    public void Refresh(int korvuRowIndex, SimpleKorvuItem? korvuItem, bool isLocked,
        Action<SimpleKorvuItem> onKorvuSelectedAction) =>
        m_korvuUIItems[korvuRowIndex]
            .Refresh(korvuItem, isLocked, onKorvuSelectedAction,
                showsPortrait: !m_renderTextureImage.Object.IsActiveSelf);

    public void Hide(int korvuRowIndex) => m_korvuUIItems[korvuRowIndex].Hide();
}
