namespace Korvu.Records.Tables;

/// <summary>
/// Creatures in the format of external catalogues. Currently unused: <c>KorvuLooks.tsv</c> contains the appearance of
/// all creatures.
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
