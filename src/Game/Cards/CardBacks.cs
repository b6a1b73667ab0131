using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;

namespace Korvu.Cards;

/// <summary>The materials for the backs of cards.</summary>
public static class CardBacks
{
    static readonly Dictionary<int, Material> Materials = [];

    public static bool Exists(int id) => GameTables.Shipped.CardBacks.allLocalCardBackData.Exists(row => row.id == id);

    public static Material Material(int id)
    {
        if (!Materials.TryGetValue(id, out var material))
        {
            var cardBack = GameTables.Shipped.CardBacks.allLocalCardBackData.Find(row => row.id == id)
                ?? GameTables.Shipped.CardBacks.allLocalCardBackData[0];
            Materials[id] = material = new Material("Card Back", Shader.Unlit)
            {
                Blend = SurfaceBlend.Transparent, IsTwoSided = true, MainTexture = FacePainter.PaintBack(cardBack),
            };
        }
        return material;
    }
}
