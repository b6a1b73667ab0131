/*
 * Holds a list of Korvu, each with its texts, an image, an edition number and attributes stored as
 * pairs of trait type and value.
 */
namespace Korvu.Records.Tables;

/// <summary>Currently unused.</summary>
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
