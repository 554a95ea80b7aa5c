/*
 * Parses type definitions whose directives mark records, indexes and links, and prints them again
 * as ordinary GraphQL text with the queries, mutations and input types added. The models are read
 * first, so that a link can point to a type defined further down. While each type is printed, the
 * same functions fill `plans` and `compositeKeys`, which keeps a field's arguments in step with
 * the plan that resolves it. The joined text then goes to `buildSchema`. At request time, the
 * resolver finds a plan by type and field name and hands its `key` and `sort` to the list
 * functions.
 */
import {
  buildSchema,
  Kind,
  parse,
  print,
  type DirectiveNode,
  type FieldDefinitionNode,
  type GraphQLSchema,
  type ObjectTypeDefinitionNode,
  type TypeNode,
} from 'graphql';
import { rights, type Rights } from './rights.ts';

export interface Model {
  name: string;
  /** The fields' names and scalar types. Nested objects have the type "Object". */
  fields: Record<string, string>;
  /** The access rights of users. Undefined for public data, which everyone can read and only the backend writes. */
  rights?: Rights;
}

/** Describes a list of all records that have a given value in one field, such as all bookings of a user. */
export interface ListPlan {
  /**
   * The model of the listed records, not of the type that has the list as a field.
   */
  model: Model;
  /** The name of this field, such as "userId". */
  key: string;
  /** The names of the fields by which the list is sorted. */
  sort: string[];
}

/**
 * `key` points in opposite directions. For "one", it is a field of the source record that contains
 * the id of the target. For "index" and "many", it is a field of the listed records, compared with
 * an argument or with the id of the source record.
 */
export type Plan =
  | { does: 'get' | 'list' | 'search' | 'create' | 'update' | 'delete'; model: Model }
  | ({ does: 'index' | 'many' } & ListPlan)
  | { does: 'one'; model: Model; key: string };

export interface ExpandedSchema {
  schema: GraphQLSchema;
  models: Map<string, Model>;
  /** Says how to resolve each field. The keys are names such as "Query.getCity" and "Entity.events". */
  plans: Map<string, Plan>;
}

const scalars = ['ID', 'String', 'Int', 'Float', 'Boolean'];

/**
 * `filter` and `keyCondition` build the names of these input types from a field's scalar type, so
 * a renamed type must be changed there too.
 */
const sharedTypes = `
  scalar AWSJSON
  enum ModelSortDirection { ASC DESC }
  enum SearchableSortDirection { asc desc }
  ${scalars
    .map(
      (type) => `
  input Model${type}KeyConditionInput {
    eq: ${type} le: ${type} lt: ${type} ge: ${type} gt: ${type} between: [${type}] beginsWith: ${type}
  }
  input Model${type}Input {
    eq: ${type} ne: ${type} le: ${type} lt: ${type} ge: ${type} gt: ${type} between: [${type}]
    contains: ${type} notContains: ${type} beginsWith: ${type} attributeExists: Boolean
  }
  input Searchable${type}FilterInput {
    eq: ${type} ne: ${type} gt: ${type} gte: ${type} lt: ${type} lte: ${type} range: [${type}] exists: Boolean
    match: ${type} matchPhrase: ${type} matchPhrasePrefix: ${type} wildcard: ${type} regexp: ${type}
  }`,
    )
    .join('')}
`;

/**
 * Creates the full GraphQL schema from short type definitions. `@model` adds queries and mutations for a type, `@index`
 * adds a query for the records with a given value in one field, and `@one` and `@many` link to other records.
 */
export function expandSchema(source: string, rightsByModel = rights): ExpandedSchema {
  const { definitions } = parse(source);
  const objects = definitions.filter(
    (node): node is ObjectTypeDefinitionNode => node.kind === Kind.OBJECT_TYPE_DEFINITION,
  );
  const models = new Map(
    objects.filter((type) => directive(type, 'model')).map((type) => [type.name.value, readModel(type, rightsByModel)]),
  );
  const plans = new Map<string, Plan>();
  /** GraphQL input types for conditions on a combination of fields, such as `type` and `status`. */
  const compositeKeys = new Map<string, string>();

  // The order matters: `compositeKeys` is empty until `expandModel` has run for the models, so its
  // values must be spread after them.
  const expanded = [
    'type Query type Mutation',
    sharedTypes,
    ...definitions.filter((node) => !objects.includes(node as ObjectTypeDefinitionNode)).map(print),
    ...objects.map((type) => (models.has(type.name.value) ? expandModel(type) : valueObject(type))),
    ...compositeKeys.values(),
  ];
  return { schema: buildSchema(expanded.join('\n')), models, plans };

  function expandModel(type: ObjectTypeDefinitionNode): string {
    const name = type.name.value;
    const model = modelNamed(name);
    const stored = type.fields!.filter(isStored);
    // Nested objects are left out of filters and sort fields, since `sharedTypes` has no condition
    // type for "Object".
    const comparable = stored.filter((field) => model.fields[field.name.value] !== 'Object');
    // Closes the argument list and adds the return type, so the text before it must leave its
    // parenthesis open.
    const page = `limit: Int, nextToken: String): ${name}Connection`;

    plans.set(`Query.get${name}`, { does: 'get', model });
    plans.set(`Query.list${name}s`, { does: 'list', model });
    plans.set(`Query.search${name}s`, { does: 'search', model });
    plans.set(`Mutation.create${name}`, { does: 'create', model });
    plans.set(`Mutation.update${name}`, { does: 'update', model });
    plans.set(`Mutation.delete${name}`, { does: 'delete', model });

    const indexes = type
      .directives!.filter((node) => node.name.value === 'index')
      .map((node) => {
        const [query, key, sort] = [text(node, 'query'), text(node, 'key'), texts(node, 'sort')];
        plans.set(`Query.${query}`, { does: 'index', model, key, sort });
        // The key argument is optional in the schema. If a client omits it, the resolver's
        // `withKey` finds no records.
        return `${query}(${key}: ${model.fields[key]}, ${listArguments(model, sort)} ${page}`;
      });

    // `id` is optional when creating, since the resolver generates a missing one, but required
    // when updating. The replacement expects `id` to be declared as plain `ID`: from `ID!` it
    // would make `ID!!`, which doesn't parse.
    return `
      type ${name} { ${type.fields!.map((field) => outputField(name, field)).join(' ')} }
      type ${name}Connection { items: [${name}] nextToken: String total: Int }
      extend type Query {
        get${name}(id: ID!): ${name}
        list${name}s(filter: Model${name}FilterInput, ${page}
        search${name}s(filter: Searchable${name}FilterInput, sort: Searchable${name}SortInput, from: Int, ${page}
        ${indexes.join('\n')}
      }
      extend type Mutation {
        create${name}(input: Create${name}Input!, condition: Model${name}ConditionInput): ${name}
        update${name}(input: Update${name}Input!, condition: Model${name}ConditionInput): ${name}
        delete${name}(input: Delete${name}Input!, condition: Model${name}ConditionInput): ${name}
      }
      input Create${name}Input { ${stored.map(inputField).join(' ')} }
      input Update${name}Input { ${stored.map(inputField).join(' ').replace('id: ID', 'id: ID!')} }
      input Delete${name}Input { id: ID! }
      ${filter(`Model${name}FilterInput`, comparable, model, (type) => `Model${type}Input`)}
      ${filter(`Model${name}ConditionInput`, comparable, model, (type) => `Model${type}Input`)}
      ${filter(`Searchable${name}FilterInput`, comparable, model, (type) => `Searchable${type}FilterInput`)}
      input Searchable${name}SortInput { field: Searchable${name}SortableFields direction: SearchableSortDirection }
      enum Searchable${name}SortableFields { ${comparable.map((field) => field.name.value).join(' ')} }`;
  }

  function modelNamed(name: string): Model {
    const model = models.get(name);
    if (!model) throw new Error(`"${name}" is no @model`);
    return model;
  }

  function outputField(owner: string, field: FieldDefinitionNode): string {
    const name = field.name.value;
    const one = directive(field, 'one');
    // A "one" field gets a plan but no arguments, and is then printed below with its declared
    // type, like a stored field. Directives aren't printed, since `buildSchema` rejects those it
    // doesn't know.
    if (one) {
      const target = modelNamed(namedType(field.type));
      plans.set(`${owner}.${name}`, { does: 'one', model: target, key: text(one, 'by') });
    }
    const many = directive(field, 'many');
    if (!many) return `${name}: ${print(field.type)}`;

    // The declared type of a "many" field is ignored: `of` names the model, and the field returns
    // that model's connection type.
    const target = modelNamed(text(many, 'of'));
    const sort = texts(many, 'sort');
    plans.set(`${owner}.${name}`, { does: 'many', model: target, key: text(many, 'by'), sort });
    const args = listArguments(target, sort, flag(many, 'newestFirst'));
    return `${name}(${args} limit: Int, nextToken: String): ${target.name}Connection`;
  }

  /** Prints the type of a nested object, and its input type. Types that contain records have no input type. */
  function valueObject(type: ObjectTypeDefinitionNode): string {
    // A field of type `Review` or `ReviewConnection` counts as a record if `Review` is a model.
    // Its input type would need a `ReviewInput`, which is never generated.
    const leadsToRecords = type.fields!.some((field) => models.has(namedType(field.type).replace(/Connection$/, '')));
    const twin = `input ${type.name.value}Input { ${type.fields!.map(inputField).join(' ')} }`;
    return print(type) + (leadsToRecords ? '' : twin);
  }

  function listArguments(model: Model, sort: string[], newestFirst = false): string {
    // `listPage` reads the condition under the same `keyName`, so both must derive it from the
    // same `sort`.
    const condition = sort.length ? `${keyName(sort)}: ${keyCondition(model, sort)}, ` : '';
    // The default applies only if the client omits the argument; an explicit ASC still wins.
    const direction = `sortDirection: ModelSortDirection${newestFirst ? ' = DESC' : ''}`;
    return `${condition}${direction}, filter: Model${model.name}FilterInput,`;
  }

  function keyCondition({ name, fields }: Model, sort: string[]): string {
    if (sort.length === 1) return `Model${fields[sort[0]]}KeyConditionInput`;
    const prefix = `Model${name}${sort.map(capitalised).join('')}`;
    const key = `${prefix}CompositeKeyInput`;
    // An index and a link can sort one model by the same fields. The map keeps a single definition
    // per prefix, because `buildSchema` rejects duplicate types.
    compositeKeys.set(
      prefix,
      `input ${key} { ${sort.map((field) => `${field}: ${fields[field]}`).join(' ')} }
       input ${prefix}KeyConditionInput {
         eq: ${key} le: ${key} lt: ${key} ge: ${key} gt: ${key} between: [${key}] beginsWith: ${key}
       }`,
    );
    return `${prefix}KeyConditionInput`;
  }
}

/**
 * Returns the name of the argument for a condition on the sort fields: "dateTime" for one field, or "typeStatus" for
 * the fields "type" and "status".
 */
export function keyName([first, ...rest]: string[]): string {
  // Expects at least one field; callers check for an empty `sort` first.
  return first + rest.map(capitalised).join('');
}

function readModel({ name: { value: name }, fields }: ObjectTypeDefinitionNode, all: Record<string, Rights>): Model {
  const stored = Object.fromEntries(fields!.filter(isStored).map((field) => [field.name.value, fieldType(field)]));
  // An empty object differs from undefined: it marks records that belong to a user but that users
  // can't create, change or delete.
  return { name, fields: stored, rights: all[name] ?? ('userId' in stored ? {} : undefined) };
}

function fieldType(field: FieldDefinitionNode): string {
  const type = namedType(field.type);
  // JSON is handled as text, so it can be filtered with the operators for strings.
  if (type === 'AWSJSON') return 'String';
  return scalars.includes(type) ? type : 'Object';
}

function inputField(field: FieldDefinitionNode): string {
  const type = print(field.type);
  const isScalar = fieldType(field) !== 'Object';
  // Changes only the first word and so keeps the wrappers: `[Place!]!` becomes `[PlaceInput!]!`.
  return `${field.name.value}: ${isScalar ? type : type.replace(/\w+/, '$&Input')}`;
}

function filter(name: string, fields: FieldDefinitionNode[], model: Model, operand: (type: string) => string): string {
  const conditions = fields.map((field) => `${field.name.value}: ${operand(model.fields[field.name.value])}`);
  // The type refers to itself, so conditions can be nested to any depth.
  return `input ${name} { ${conditions.join(' ')} and: [${name}] or: [${name}] not: ${name} }`;
}

/**
 * Links are computed from other records, so they are missing from `Model.fields`, inputs and
 * filters.
 */
function isStored(field: FieldDefinitionNode): boolean {
  return !directive(field, 'one') && !directive(field, 'many');
}

function directive(node: { directives?: readonly DirectiveNode[] }, name: string): DirectiveNode | undefined {
  return node.directives?.find((candidate) => candidate.name.value === name);
}

function argument(node: DirectiveNode, name: string) {
  return node.arguments?.find((candidate) => candidate.name.value === name)?.value;
}

/**
 * For required arguments: a missing, empty or non-string value stops the expansion with an error.
 */
function text(node: DirectiveNode, name: string): string {
  const [value] = texts(node, name);
  if (!value) throw new Error(`@${node.name.value} lacks "${name}"`);
  return value;
}

/**
 * Accepts a single string as a list of one, so `sort: "dateTime"` equals `sort: ["dateTime"]`. A
 * missing argument gives an empty list, which means no sort fields.
 */
function texts(node: DirectiveNode, name: string): string[] {
  const value = argument(node, name);
  const values = value?.kind === Kind.LIST ? value.values : value ? [value] : [];
  return values.map((entry) => (entry.kind === Kind.STRING ? entry.value : ''));
}

function flag(node: DirectiveNode, name: string): boolean {
  const value = argument(node, name);
  return value?.kind === Kind.BOOLEAN && value.value;
}

/**
 * Removes list and non-null wrappers one by one: `[Review!]!` leads to `Review` after three steps.
 */
function namedType(type: TypeNode): string {
  return type.kind === Kind.NAMED_TYPE ? type.name.value : namedType(type.type);
}

function capitalised(word: string): string {
  return word[0].toUpperCase() + word.slice(1);
}
