/*
 * Creates the material of a card back on first use and keeps it in MaterialsById, so callers with
 * the same id share one material.
 */
using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;

namespace Korvu.Cards;

public static class CardBacks
{
    static readonly Dictionary<int, Material> MaterialsById = [];

    public static bool Exists(int id) => GameTables.Shipped.CardBacks.allLocalCardBackData.Exists(row => row.id == id);

    public static Material Material(int id)
    {
        if (!MaterialsById.TryGetValue(id, out var material))
        {
            // An unknown id gets the first row's look, stored under the requested id. The table
            // must therefore have a row.
            var cardBack = GameTables.Shipped.CardBacks.allLocalCardBackData.Find(row => row.id == id)
                ?? GameTables.Shipped.CardBacks.allLocalCardBackData[0];
            MaterialsById[id] = material = new Material("Card Back", Shader.Unlit)
            {
                Blend = SurfaceBlend.Transparent, IsTwoSided = true, MainTexture = FacePainter.PaintBack(cardBack),
            };
        }
        return material;
    }
}
