namespace Korvu.Records.Tables;

/// <summary>
/// Creatures as catalogues outside of the game describe them. Idle: <c>KorvuLooks.tsv</c> has the looks.
/// </summary>
public class KorvuAttributesData
{
    public List<Korvu> korvus = [];

    public class Korvu
    {
        public string name = "";
        public string description = "";
        public string image = "";
        public int edition;
        public List<KorvuAttribute> attributes = [];
    }

    public class KorvuAttribute
    {
        public string trait_type = "";
        public string value = "";
    }
}
