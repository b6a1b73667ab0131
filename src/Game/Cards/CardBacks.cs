using Korvu.Game.Cards.Faces;
using Korvu.Records.Content;

namespace Korvu.Cards;

/// <summary>Materials for the backs of cards. Each is painted once.</summary>
public static class CardBacks
{
    static readonly Dictionary<int, Material> Materials = [];

    public static bool Exists(int id) => GameTables.Shipped.CardBacks.allLocalCardBackData.Exists(row => row.id == id);

    public static Material Material(int id)
    {
        if (!Materials.TryGetValue(id, out var material))
        {
            var back = GameTables.Shipped.CardBacks.allLocalCardBackData.Find(row => row.id == id)
                ?? GameTables.Shipped.CardBacks.allLocalCardBackData[0];
            Materials[id] = material = new Material("Card Back", Shader.Unlit)
            {
                Blend = Blend.Transparent, TwoSided = true, MainTexture = FacePainter.PaintBack(back),
            };
        }
        return material;
    }
}
