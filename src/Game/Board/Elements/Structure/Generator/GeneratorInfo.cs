using System.Collections.Generic;

namespace GameCore;

/// <summary>What a generator brings to the board, and how often each.</summary>
public sealed class GeneratorInfo
{
    public List<LightAttributeWeight> Weights = [];

    public string Encode() => JsonHelper.Encoding(Weights);

    public static void TryParse(string value, out GeneratorInfo item) =>
        item = SpecialText.Read(value, static text => new GeneratorInfo { Weights = JsonHelper.Decoding<List<LightAttributeWeight>>(text) ?? [] });

    public sealed class LightAttributeWeight
    {
        public AttributeType type;
        public int subtype;
        public float weight;

        public LightAttributeWeight() { }

        public LightAttributeWeight(AttributeType type, int subtype, int weight)
        {
            this.type = type;
            this.subtype = subtype;
            this.weight = weight;
        }
    }
}
